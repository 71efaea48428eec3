#pragma once

#include "data/InGameItem.h"
#include "online/GSManager.h"
#include "ui/PopupContent.h"

// A popup that sells an in-game item for coins. Whoever is short of them is led to the store and, as soon as he has
// bought enough there, gets what he came for. What is paid for is delivered even when the popup has gone by then.
class CoinPurchaseContent : public PopupContent {
public:
	static void Describe(Description<CoinPurchaseContent> &d);

	void OnCloseButtonPressed() override;

protected:
	using Answer = GSManager::BERHardTransactionCB;

	void Enabled() override;

	// Say what is sold. Free things need no coins.
	void SetItem(const std::string &key, bool useSpecialCost);
	void SetFree(bool free) { isFree = free; }
	const std::string &itemKey() const { return key; }
	InGameItem *item() const;
	bool usesSpecialCost() const { return useSpecialCost; }
	// What the item costs, unless a popup has prices of its own.
	virtual InGameItemCost cost() const;

	// Under which name the purchase is counted.
	virtual std::string PurchaseName() const { return key; }
	// What the store is told of who opened it.
	virtual std::string StoreReason() const { return key; }
	// Things that are sold for hard coins alone warn so of a price in soft ones, which nobody can pay.
	virtual const char *SoftCoinWarning() const { return nullptr; }
	virtual bool HasEnoughCoins() const;
	virtual void GoToStore();
	// The player may get it otherwise while he is in the store.
	virtual bool IsStillNeeded() const { return true; }

	// Buy it. Further presses do nothing until this is settled.
	void Purchase();
	bool isPurchasing() const { return _isPurchasing; }
	// Offer it again, or something else.
	void SetPurchasing(bool purchasing);
	void ClosePopup() { popup().Close(true, true); }

	// Take the coins. False when that cannot be done now.
	virtual bool Request(const InGameItemCost &cost, Answer success, Answer failure) = 0;
	// What remains to be done once the coins are gone. It must not need this popup.
	virtual std::function<void()> Delivery() const { return nullptr; }
	// The player has it, and can press nothing until he may. When he came by way of the store, this popup tells him so,
	// in the place of the offer.
	virtual void OnPurchased(const InGameItemCost &cost, Popup *infoPopup) = 0;
	virtual void OnReceiptClosed() { ClosePopup(); }
	// The player can choose again: nothing was bought.
	virtual void OnPurchaseStopped() {}
	virtual void Log(const std::string &event) const = 0;

private:
	void Pay();
	void OnPaid(const InGameItemCost &cost);
	void OnRefused(const std::string &event);
	void Stop();
	void OnCoinPurchaseCompleted(Popup *coinPopup, Popup *infoPopup);
	void OnCoinPurchaseCanceled(Popup *coinPopup);

	std::string key;
	bool useSpecialCost = false;
	bool isFree = false;
	bool _isPurchasing = false;
	// Those that take no presses meanwhile.
	std::vector<Ref<Button>> restingButtons;
	// The store that this popup has opened, and what it tells the player.
	Ref<Popup> coinBuyPopup, coinBuyInfoPopup;
};
