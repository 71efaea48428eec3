#pragma once

#include "core/GameTypes.h"
#include "ui/PopupContent.h"
#include "ui/StandardButton.h"
#include "ui/popups/ItemBuyPopupIcon.h"

// Hands the player a booster that he has just reached, with his first stock of it. Until he collects it, it
// comes up again.
class BoosterUnlockPopupContent : public PopupContent {
public:
	static void Describe(Description<BoosterUnlockPopupContent> &d);

	void Init(BoosterType type);

private:
	void On_ButtonUp(Button *button);

	BoosterType newUnlockedBooster = BoosterType::None;
	Ref<Label> descLabel, infoLabel;
	Ref<ItemBuyPopupIcon> icon;
};
