#pragma once

#include "data/StoreCoinPack.h"
#include "ui/PurchaseButton.h"
#include "ui/TextBadge.h"

// A pack of coins in the store, with its price.
class StoreCoinItem : public Component {
public:
	static void Describe(Description<StoreCoinItem> &d);

	void Init(const StoreCoinPack &pack);

protected:
	void Enabled() override;

private:
	void UpdatePrice();
	void UpdateBadges();
	// Tell the tab which pack is wanted.
	void On_ButtonUp(Button *button);

	StoreCoinPack pack;
	Ref<SpriteRenderer> bgRenderer, iconRenderer;
	Ref<Label> countLabel;
	// Gold has a price in money, yin-yangs one in gold.
	Ref<StandardButton> standardButton;
	Ref<PurchaseButton> purchaseButton;
	Ref<TextBadge> badge;
};
