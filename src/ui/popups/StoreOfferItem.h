#pragma once

#include "data/StoreOfferPack.h"
#include "data/rewards/SpecialOfferData.h"
#include "ui/StandardButton.h"
#include "ui/popups/OfferCountdown.h"
#include "ui/popups/OldPriceTag.h"
#include "ui/popups/StoreOfferContents.h"

class StoreContent;

// A pack of coins, boosters and goods in the store. While it is a special offer, it is cheaper and its time runs off.
class StoreOfferItem : public Component {
public:
	static void Describe(Description<StoreOfferItem> &d);

	// Without a special offer it has its usual price.
	void Init(const StoreOfferPack &pack, const SpecialOfferData *offer, StoreContent &storeContent);

protected:
	void Enabled() override;

private:
	void UpdatePrice();
	void On_ButtonUp(Button *button);
	std::string BoosterList() const;
	// Once a pack is bought, its item is gone.
	static void Log(const std::string &what, const std::string &event, const StoreContent &store);

	StoreOfferPack pack;
	bool isDiscountAvailable = false;
	Ref<StoreContent> storeContent;

	Ref<SpriteRenderer> bgRenderer;
	Ref<Label> titleLabel, descLabel1, descLabel2, saleLabel;
	Ref<StoreOfferContents> iconContainer;
	Ref<OldPriceTag> oldPrice;
	Ref<OfferCountdown> timer;
	Ref<StandardButton> purchaseButton;
	Ref<Object> saleContainer;
};
