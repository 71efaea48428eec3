#pragma once

#include "ui/popups/BossBoosterContent.h"
#include "ui/popups/PlayedLevel.h"

// The blacksmith's offer to a player whom a boss has just taken a sword from: two stronger blades for the next try.
class BossBoosterHelperPopupContent : public BossBoosterContent {
public:
	static void Describe(Description<BossBoosterHelperPopupContent> &d);

	void Init(PlayedLevel &level);

private:
	void On_ButtonUp(Button *button);
	void Decline();

	std::function<void()> Delivery() const override;
	void OnCloseButtonPressed() override { Decline(); }
	void OnPhysicalBackButtonPressed() override { Decline(); }
	void Log(const std::string &event) const override;

	Ref<PlayedLevel> gameController;
	Ref<Label> labelBooster_1_1, labelBooster_2_1;
	Ref<PurchaseButton> buttonBooster_1, buttonBooster_2;
};
