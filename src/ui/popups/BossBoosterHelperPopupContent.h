#pragma once

#include "ui/PurchaseButton.h"
#include "ui/popups/CoinPurchaseContent.h"
#include "ui/popups/PlayedLevel.h"

// The blacksmith's offer to a player whom a boss has just taken a sword from: two stronger blades for the next try.
class BossBoosterHelperPopupContent : public CoinPurchaseContent {
public:
	static void Describe(Description<BossBoosterHelperPopupContent> &d);

	void Init(PlayedLevel &level);

	// How much harder the sword of that level hits than the player's own, such as "+50%".
	static std::string ExtraDamage(int boosterLevel);

private:
	void On_ButtonUp(Button *button);
	void Decline();
	void ShowSword(int boosterLevel, Label &damage, PurchaseButton &button) const;

	InGameItemCost cost() const override;
	bool Request(const InGameItemCost &cost, Answer success, Answer failure) override;
	std::function<void()> Delivery() const override;
	void OnPurchased(const InGameItemCost &cost, Popup *infoPopup) override;
	void OnCloseButtonPressed() override { Decline(); }
	void OnPhysicalBackButtonPressed() override { Decline(); }
	std::string StoreReason() const override { return "BossBoosterPopup"; }
	bool HasEnoughCoins() const override;
	void GoToStore() override;
	void Log(const std::string &event) const override;

	Ref<PlayedLevel> gameController;
	// The sword that the player wants: 1 or 2, or 0 for none yet.
	int boosterLevel = 0;
	Ref<Label> labelBooster_1_1, labelBooster_2_1;
	Ref<PurchaseButton> buttonBooster_1, buttonBooster_2;
};
