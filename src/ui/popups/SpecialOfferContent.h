#pragma once

#include "data/StoreOfferPack.h"
#include "ui/PopupContent.h"
#include "ui/StandardButton.h"
#include "ui/TextBadge.h"
#include "ui/popups/OfferCountdown.h"
#include "ui/popups/OldPriceTag.h"
#include "ui/popups/StoreOfferContents.h"

// Praises one pack of the store while it is a special offer. It is over when the player buys or declines.
class SpecialOfferContent : public PopupContent {
public:
	static void Describe(Description<SpecialOfferContent> &d);

	void Init(const StoreOfferPack &pack);

	void OnPhysicalBackButtonPressed() override {}
	void OnCloseButtonPressed() override;

protected:
	void Enabled() override;

private:
	void UpdatePrices();
	void On_ButtonUp(Button *button);
	void Purchase();
	void Log(const std::string &event) const;

	StoreOfferPack offerPackData;
	Ref<Label> sloganLabel, descLabel, tagLabel;
	Ref<TextBadge> discountBadge;
	Ref<StoreOfferContents> bigIconContainer, smlIconContainer, boosterContainer;
	Ref<OldPriceTag> oldPrice;
	Ref<OfferCountdown> timer;
	Ref<StandardButton> purchaseButton;
};
