#pragma once

#include "ui/popups/EnergyBuyBasePopupContent.h"

// Tells a player who lacks the lives for a level, and sends him on his way as soon as he has them.
class EnergyBuyPopupContent : public EnergyBuyBasePopupContent {
public:
	static void Describe(Description<EnergyBuyPopupContent> &d);

	void Init(int neededEnergy, const std::string &refererInfo);

private:
	void UpdateContent() override;
	void On_ButtonUp(Button *button);

	int neededEnergy = 0;
	// Chance decides once.
	bool isVideoOffered = false;
	Ref<StandardButton> rewardedVideoButton, otherButton;
};
