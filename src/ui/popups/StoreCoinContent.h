#pragma once

#include "data/StoreCoinPack.h"
#include "ui/popups/ProductPurchase.h"
#include "ui/popups/StoreSubContent.h"

class Popup;

// The store's tab of coins: gold for money in the first rows, then yin-yangs for gold.
class StoreCoinContent : public StoreSubContent {
public:
	static void Describe(Description<StoreCoinContent> &d);

	bool Init(StoreContent &storeContent) override;
	void OnContentClosed() override { Log("Close"); }

private:
	bool InitPacks();
	void OnCoinPackItemPressed(std::string packId);
	void PurchaseHardCoin(const StoreCoinPack &pack);
	void PurchaseSoftCoin(const StoreCoinPack &pack);
	void OnSoftCoinPurchased(const StoreCoinPack &pack);
	void OnPurchased(const StoreCoinPack &pack, Popup &info);
	void Log(const std::string &event) const;

	Ref<StoreContent> storeContent;
};
