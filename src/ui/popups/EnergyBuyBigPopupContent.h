#pragma once

#include "ui/popups/EnergyBuyBasePopupContent.h"

// Everything about the player's lives, and all the ways to get more: one row each, greyed with a reason where it does
// not help now.
class EnergyBuyBigPopupContent : public EnergyBuyBasePopupContent {
public:
	static void Describe(Description<EnergyBuyBigPopupContent> &d);

	void Init(const std::string &refererInfo);

protected:
	void Enabled() override;

private:
	void UpdateContent() override;
	void On_ButtonUp(Button *button);
	void RequestEnergy();
	// A pack with endless lives is for sale.
	bool IsInfiniteEnergyOffered() const;
	void ArrangeRows();

	Ref<Object> refillEnergyContainer, requestEnergyContainer, watchContainer, infiniteEnergyContainer;
	Ref<StandardButton> refillOffButton, friendButton, friendOffButton, watchButton, watchOffButton;
};
