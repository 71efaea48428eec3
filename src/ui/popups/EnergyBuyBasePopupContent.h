#pragma once

#include "engine/render/Label.h"
#include "engine/scene/Animator.h"
#include "online/AdManager.h"
#include "ui/PurchaseButton.h"
#include "ui/StandardButton.h"
#include "ui/popups/CoinPurchaseContent.h"

// What the popups about lives share: how many the player has, when the next one comes, and the ways to get more: a
// refill for coins, and a life for a video.
class EnergyBuyBasePopupContent : public CoinPurchaseContent {
public:
	static void Describe(Description<EnergyBuyBasePopupContent> &d);

	// Unlike other offers, this one does not report who leaves it.
	void OnCloseButtonPressed() override { PopupContent::OnCloseButtonPressed(); }

protected:
	// refererInfo says who asked, analyticsName which popup this is.
	void Init(const std::string &title, const std::string &refererInfo, const std::string &analyticsName,
		bool useSpecialCost = false);
	void Enabled() override;
	void Update() override;

	// The lives, the price or the player have changed.
	virtual void UpdateContent();
	int energyCount() const;
	// No more come by themselves.
	bool IsFull() const;
	bool hasInfiniteEnergy() const;

	void OnPurchased(const InGameItemCost &cost, Popup *infoPopup) override;
	void OnReceiptClosed() override { popup().ShowPanel(true); }

	// With showRandom only as often as the settings want it.
	bool IsAvailableEnergyRefillVideo(bool showRandom) const;
	void ShowEnergyRefillVideo();

	Ref<Label> descLabel;
	Ref<PurchaseButton> refillButton;

private:
	bool Request(const InGameItemCost &cost, Answer success, Answer failure) override;
	std::function<void()> Delivery() const override;
	bool IsStillNeeded() const override { return refillButton->Owner().IsActive(); }
	std::string StoreReason() const override { return "BoosterPopup"; }
	const char *SoftCoinWarning() const override { return "User trying purchase Energy by Soft Coin!"; }
	void Log(const std::string &event) const override;
	void OnCountChanged();

	std::string refererInfo;
	std::string popupNameForAnalytics;
	int shownCount = -1;

	Ref<Label> energyCountLabel, timeCounterLabel;
	Ref<Object> infinitySymbol;
	Ref<Animator> animator;
};
