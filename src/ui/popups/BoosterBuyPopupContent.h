#pragma once

#include "ui/PurchaseButton.h"
#include "ui/StandardButton.h"
#include "ui/popups/CoinPurchaseContent.h"
#include "ui/popups/ItemBuyPopupIcon.h"

// Sells a pack of a booster to a player who has none left, and thanks him.
class BoosterBuyPopupContent : public CoinPurchaseContent {
public:
	static void Describe(Description<BoosterBuyPopupContent> &d);

	// A pre-booster helps from the start of a level.
	void Init(BoosterType type, bool isPreBooster, bool useSpecialCost);

private:
	void On_ButtonUp(Button *button);
	bool Request(const InGameItemCost &cost, Answer success, Answer failure) override;
	void OnPurchased(const InGameItemCost &cost, Popup *infoPopup) override;
	std::string StoreReason() const override { return "BoosterPopup"; }
	void Log(const std::string &event) const override;

	BoosterType boosterType = BoosterType::None;
	bool isPreBooster = false;

	Ref<Label> descLabel;
	Ref<ItemBuyPopupIcon> icon;
	Ref<PurchaseButton> purchaseButton;
	Ref<StandardButton> standardButton;
};
