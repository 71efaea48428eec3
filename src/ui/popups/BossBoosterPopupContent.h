#pragma once

#include "engine/render/Label.h"
#include "ui/PopupContent.h"
#include "ui/PurchaseButton.h"

// Lays out the swords for a fight with a boss: the player's own and two stronger ones, with their prices. It comes over
// the popup of the boss's level and leads back to it. Nothing can be bought here yet.
class BossBoosterPopupContent : public PopupContent {
public:
	static void Describe(Description<BossBoosterPopupContent> &d);

	void Init(const std::string &levelSetName, int level, Popup *levelStartPopup);

	void OnCloseButtonPressed() override;
	void OnPhysicalBackButtonPressed() override { OnCloseButtonPressed(); }

private:
	void On_ButtonUp(Button *) {}
	void Log(const std::string &event) const;

	std::string levelSetName;
	int level = 0;
	Ref<Popup> levelStartPopup;
	Ref<Label> boosterLabel2_1, boosterLabel3_1;
	Ref<PurchaseButton> boosterButton1, boosterButton2, boosterButton3;
};
