#pragma once

#include "ui/popups/BossBoosterContent.h"

// Introduces the boss of a level before the fight. The player goes with his own sword or takes a stronger one along;
// with either the level begins.
class BossBoosterPopupContent : public BossBoosterContent {
public:
	static void Describe(Description<BossBoosterPopupContent> &d);

	void Init(const std::string &levelSetName, LevelMode levelMode, int level);

private:
	void On_ButtonUp(Button *button);
	std::function<void()> Delivery() const override;
	void Log(const std::string &event) const override;

	std::string levelSetName;
	LevelMode levelMode = LevelMode::Casual;
	int level = 0;

	Ref<SpriteRenderer> avatar;
	Ref<Label> titleLabel, descLabel;
	Ref<Label> boosterLabel2_1, boosterLabel3_1;
	Ref<PurchaseButton> boosterButton2, boosterButton3;
};
