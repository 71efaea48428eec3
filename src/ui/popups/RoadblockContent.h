#pragma once

#include "engine/render/Label.h"
#include "ui/PlayerAvatar.h"
#include "ui/PopupContent.h"
#include "ui/PurchaseButton.h"
#include "ui/StandardButton.h"

struct BEResponse;

// Stands for a closed gate of the map: tells how many stars open it, and offers to open it for coins or with the help
// of three friends once the player has come that far.
class RoadblockContent : public PopupContent {
public:
	static void Describe(Description<RoadblockContent> &d);

	void Init(const std::string &roadblockId, const std::string &levelSetName, LevelMode levelMode);

	void OnCloseButtonPressed() override;

protected:
	void Enabled() override;

private:
	// Friends and purchases may have changed something.
	void UpdateContent();
	bool isRoadblockActive() const;
	void On_ButtonUp(Button *button);
	void ShowReachLevelPopup();

	void PurchaseItem();
	void OnPurchaseSucceed(int cost);
	void OnPurchaseFailed(const BEResponse &response);
	// While a purchase is under way, nothing else can be chosen.
	void SetInteractions(bool enabled);
	void Log(const std::string &event) const;

	std::string roadblockId;
	std::string levelSetName;
	LevelMode levelMode = LevelMode::Casual;
	bool isPurchased = false;

	Ref<Label> starDescLabel, starCountLabel;
	Ref<SpriteRenderer> starIcon;
	std::vector<Ref<PlayerAvatar>> avatars;
	Ref<PurchaseButton> purchaseButton;
	Ref<StandardButton> purchaseOffButton, purchaseUnlockedButton;
	Ref<StandardButton> friendsAskButton, friendsAskOffButton, friendsUnlockedButton;
};
