#pragma once

#include "core/NameTable.h"
#include "ui/PopupContent.h"
#include "ui/TabButton.h"
#include "ui/popups/StoreSubContent.h"

// The game's shop: tabs along the top, and below them what the selected one sells. Popups whose player is short of
// coins open it and hear from it how that went.
class StoreContent : public PopupContent {
public:
	static void Describe(Description<StoreContent> &d);

	inline static const std::string TAB_OFFERS = "Offers", TAB_COINS = "Coins";

	// Coins were bought. Told with the store's popup and the one that thanks the player.
	inline static constinit Event<Popup *, Popup *> OnPurchaseCompleted;
	// The store closes. Told with its popup.
	inline static constinit Event<Popup *> OnPurchaseCanceled;

	// Without a tab it opens the first one that has something to sell.
	void Init(const std::string &refererInfo, const std::string &selectedTab);
	// Whether that tab is new, and has something to sell.
	bool SelectTab(const std::string &tabName);
	const std::string &currentTabName() const { return _currentTabName; }
	const std::string &refererInfo() const { return _refererInfo; }

	// For the statistics: a pack's button was pressed, and the pack was bought.
	void OnTransactionButtonPressed(const std::string &name) { ++transactionButtons[name]; }
	void OnTransactionButtonCompleted(const std::string &name) { ++transactionCompleted[name]; }

	void OnEnterScreen() override;
	void OnExitScreen() override;

protected:
	void Created() override;
	void Update() override;

private:
	void Layout();
	void OnTabButtonUp(Button *tabButton);
	void SelectFirstTab();

	std::vector<Ref<TabButton>> tabButtons;
	std::string firstTab, _currentTabName;
	std::string _refererInfo;
	Ref<StoreSubContent> subContent;
	int64_t storePopupOpenTime = 0;
	NameCounts transactionButtons, transactionCompleted;
	vec2 screen{0.f}; // for which it is laid out

	Ref<Object> topContainer, subContentContainer;
	Ref<SpriteRenderer> topBg;
};
