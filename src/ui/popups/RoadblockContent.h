#pragma once

#include "engine/render/Label.h"
#include "ui/PlayerAvatar.h"
#include "ui/PurchaseButton.h"
#include "ui/StandardButton.h"
#include "ui/popups/CoinPurchaseContent.h"

// Stands for a closed gate of the map: tells how many stars open it, and offers to open it for coins or with the help
// of three friends once the player has come that far.
class RoadblockContent : public CoinPurchaseContent {
public:
	static void Describe(Description<RoadblockContent> &d);

	void Init(const std::string &roadblockId, const std::string &levelSetName, LevelMode levelMode);

protected:
	void Enabled() override;

private:
	// Friends and purchases may have changed something.
	void UpdateContent();
	bool isRoadblockActive() const;
	void On_ButtonUp(Button *button);
	void ShowReachLevelPopup();

	void AskFriends();

	bool Request(const InGameItemCost &cost, Answer success, Answer failure) override;
	bool IsStillNeeded() const override { return purchaseButton->Owner().IsActive(); }
	void OnPurchased(const InGameItemCost &cost, Popup *infoPopup) override;
	// With a price that nobody can pay, there is nothing to press but the way out.
	void OnPurchaseStopped() override { SetPurchasing(cost().coinType == CoinType::Soft); }
	std::string PurchaseName() const override { return itemKey() + "_" + roadblockId; }
	std::string StoreReason() const override { return "RoadblockPopup"; }
	const char *SoftCoinWarning() const override { return "User trying purchase Roadblock by Soft Coin!"; }
	void Log(const std::string &event) const override;

	std::string roadblockId;
	std::string levelSetName;
	LevelMode levelMode = LevelMode::Casual;

	Ref<Label> starDescLabel, starCountLabel;
	Ref<SpriteRenderer> starIcon;
	std::vector<Ref<PlayerAvatar>> avatars;
	Ref<PurchaseButton> purchaseButton;
	Ref<StandardButton> purchaseOffButton, purchaseUnlockedButton;
	Ref<StandardButton> friendsAskButton, friendsAskOffButton, friendsUnlockedButton;
};
