/*
 * Fills a popup that offers one pack at a discount and closes it when the pack is bought or
 * skipped. Init keeps a copy of the pack, and the later steps (prices, purchase and log events)
 * read that copy, so it has to come first. Prices are set in Init and again when the biller
 * reports its state.
 */
#include "ui/popups/SpecialOfferContent.h"

#include "core/Localization.h"
#include "core/Utils.h"
#include "data/DataManager.h"
#include "data/rewards/StoreOfferManager.h"
#include "services/AnalyticsManager.h"
#include "services/StoreBiller.h"
#include "ui/popups/ProductPurchase.h"

// How long the offer lasts, in a few words.
static std::string DescribeTimeLeft(int64_t seconds)
{
	// Only the largest unit that matters is named. With 2 days and 5 hours left it counts days,
	// with 1 day or just 3 hours it speaks of the last day, with 40 minutes it counts minutes, and
	// below a minute it is the last chance.
	const Utils::DaysHoursMinutes left = Utils::GetTimeWithDay(seconds);
	if(left.days >= 2)
		return Localization::Get("GENERAL/X_DAYS_LEFT", left.days);
	if(left.days == 1 || left.hours > 0)
		return Localization::Translate("PACKS/LAST_DAY");
	return left.minutes > 0 ? Localization::Get("GENERAL/X_MINUTE_LEFT", left.minutes)
							: Localization::Translate("PACKS/LAST_CHANCE");
}

void SpecialOfferContent::Describe(Description<SpecialOfferContent> &d)
{
	d.Base<PopupContent>();
	d.Field("sloganLabel", &SpecialOfferContent::sloganLabel);
	d.Field("descLabel", &SpecialOfferContent::descLabel);
	d.Field("tagLabel", &SpecialOfferContent::tagLabel);
	d.Field("discountBadge", &SpecialOfferContent::discountBadge);
	d.Field("bigIconContainer", &SpecialOfferContent::bigIconContainer);
	d.Field("smlIconContainer", &SpecialOfferContent::smlIconContainer);
	d.Field("boosterContainer", &SpecialOfferContent::boosterContainer);
	d.Field("oldPrice", &SpecialOfferContent::oldPrice);
	d.Field("timer", &SpecialOfferContent::timer);
	d.Field("purchaseButton", &SpecialOfferContent::purchaseButton);
	d.Method("On_ButtonUp", &SpecialOfferContent::On_ButtonUp);
}

void SpecialOfferContent::Enabled()
{
	// The biller may report after the popup has opened, so the prices are asked for again then.
	Listen(StoreBiller::onBillerReady, [this](StoreBillerState) { UpdatePrices(); });
}

void SpecialOfferContent::Init(const StoreOfferPack &pack)
{
	offerPackData = pack;
	sloganLabel->SetText(pack.sloganForDiscount);
	// ShowGoods draws the row and also returns its words, so picture and description come from the
	// same list.
	descLabel->SetText(bigIconContainer->ShowGoods(pack));
	smlIconContainer->ShowOtherGoods(pack);
	boosterContainer->ShowBoosters(pack);
	discountBadge->Owner().SetActive(pack.discountPercentage > 0);
	discountBadge->Init(Localization::Get("PACKS/X_PERCENT_DISCOUNT", pack.discountPercentage));
	if(pack.discountPercentage > 0)
		discountBadge->StartShaking(false, 3.f);

	DataManager &data = *DataManager::Instance();
	// If the player has no status for this pack, this stays 0: the tag then reads as the last
	// chance and the timer is not started.
	int64_t left = 0;
	if(const SpecialOfferData *offer = data.userData().GetSpecialOfferStatus(pack.id)) {
		left = offer->endTime - Utils::GetGMTInSeconds();
		timer->StartTimer(offer->endTime);
		// StoreContent::Init asks about the same id and number when it decides whether the offers
		// tab gets its badge.
		data.storeOfferManager().SetSpecialOffer(pack.id, offer->number, true);
	}
	tagLabel->SetText(Localization::ToUpper(DescribeTimeLeft(left)));
	purchaseButton->SetAttractionAnimation(true);
	UpdatePrices();
	Log("Open");
}

void SpecialOfferContent::UpdatePrices()
{
	// The discounted key is the one that Purchase buys; the other only supplies the old price to
	// compare with.
	purchaseButton->SetPrice(StoreBiller::GetPurchasableItemById(offerPackData.iapKeyForDiscount));
	oldPrice->SetPrice(StoreBiller::GetPurchasableItemById(offerPackData.iapKey));
}

void SpecialOfferContent::On_ButtonUp(Button *button)
{
	if(button->buttonName() == "Purchase")
		Purchase();
	else if(button->buttonName() == "Skip")
		popup().Close(true, true);
	else
		button->ReportUnknown();
}

void SpecialOfferContent::Purchase()
{
	// What is bought is no longer offered.
	const bool isUnderWay = ProductPurchase::Buy(offerPackData.iapKeyForDiscount, [offer = Ref(popup())](Popup &) {
		// The purchase can end after this popup is gone, hence the Ref and this check.
		if(offer)
			offer->Close(true, true);
	});
	// The purchase did not start, so the popup stays open and only the event is logged.
	if(!isUnderWay)
		Log("PurchaseNotReady");
}

void SpecialOfferContent::OnCloseButtonPressed()
{
	PopupContent::OnCloseButtonPressed();
	Log("Close");
}

void SpecialOfferContent::Log(const std::string &event) const
{
	AnalyticsManager::LogEvent("Purchase:" + Localization::Translate(offerPackData.name) + ":" + event);
}
