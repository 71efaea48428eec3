/*
 * Fills one store offer from its pack and sells it. Init must come first: it keeps the pack, the
 * store and whether a special offer runs. These choose the product key in both UpdatePrice and
 * On_ButtonUp, so the price shown belongs to what is bought. How a purchase goes is told to the
 * store and to analytics.
 */
#include "ui/popups/StoreOfferItem.h"

#include "core/Localization.h"
#include "data/Booster.h"
#include "services/AnalyticsManager.h"
#include "services/StoreBiller.h"
#include "ui/popups/ProductPurchase.h"
#include "ui/popups/StoreContent.h"

// By PackColor: the picture behind the pack, and the colours of its texts. The first is for unknown ones, too.
constexpr struct {
	const char *background;
	Color text, boosters;
} LOOKS[] = {
	{"Offer Blue", {.1765f, .1765f, .1765f, 1.f}, {.8f, .96f, 1.f, 1.f}},
	{"Offer Yellow", {.505f, .2078f, .0274f, 1.f}, {.3f, .13f, 0.f, 1.f}},
	{"Offer Green", {.1137f, .3098f, .1372f, 1.f}, {.9f, 1.f, .75f, 1.f}},
};

void StoreOfferItem::Describe(Description<StoreOfferItem> &d)
{
	d.Field("bgRenderer", &StoreOfferItem::bgRenderer);
	d.Field("titleLabel", &StoreOfferItem::titleLabel);
	d.Field("descLabel1", &StoreOfferItem::descLabel1);
	d.Field("descLabel2", &StoreOfferItem::descLabel2);
	d.Field("saleLabel", &StoreOfferItem::saleLabel);
	d.Field("iconContainer", &StoreOfferItem::iconContainer);
	d.Field("oldPrice", &StoreOfferItem::oldPrice);
	d.Field("timer", &StoreOfferItem::timer);
	d.Field("purchaseButton", &StoreOfferItem::purchaseButton);
	d.Field("saleContainer", &StoreOfferItem::saleContainer);
	d.Method("On_ButtonUp", &StoreOfferItem::On_ButtonUp);
}

void StoreOfferItem::Enabled()
{
	// The biller may get ready only after Init has asked for prices, so they are looked up again.
	Listen(StoreBiller::onBillerReady, [this](StoreBillerState) { UpdatePrice(); });
}

void StoreOfferItem::Init(const StoreOfferPack &aPack, const SpecialOfferData *offer, StoreContent &store)
{
	pack = aPack;
	storeContent = store;
	isDiscountAvailable = offer;
	const auto color = size_t(pack.colorSet);
	// A colour beyond the table, such as 3 with its three rows, takes row 0 instead of reading
	// past the end.
	const auto &look = LOOKS[color < std::size(LOOKS) ? color : 0];
	bgRenderer->SetSprite(look.background);
	titleLabel->SetText(pack.title);
	descLabel1->SetText(iconContainer->ShowGoods(pack));
	descLabel1->color = look.text;
	descLabel2->SetText(BoosterList());
	descLabel2->color = look.boosters;
	// An offer without a percentage still sells under the discount key, but gets no badge.
	saleContainer->SetActive(isDiscountAvailable && pack.discountPercentage > 0);
	saleLabel->SetText(Localization::Get("PACKS/BUTTON_X_PERCENT_DISCOUNT", pack.discountPercentage));
	if(offer)
		timer->StartTimer(offer->endTime);
	UpdatePrice();
}

std::string StoreOfferItem::BoosterList() const
{
	std::string list;
	for(const auto &[type, count] : pack.boosters) {
		// One piece takes the singular, other counts the plural: 1 of A and 3 of B give "1 A, 3
		// Bs". Entries without a count or a name are dropped and leave no stray comma.
		const std::string name =
			count == 1 ? Booster::GetLocalizedName(type, true) : Booster::GetLocalizedPluralName(type);
		if(count > 0 && !name.empty())
			list += (list.empty() ? "" : ", ") + std::to_string(count) + "\u00a0" + name; // never broken apart
	}
	return list;
}

void StoreOfferItem::UpdatePrice()
{
	purchaseButton->SetPrice(
		StoreBiller::GetPurchasableItemById(isDiscountAvailable ? pack.iapKeyForDiscount : pack.iapKey));
	oldPrice->SetPrice(isDiscountAvailable ? StoreBiller::GetPurchasableItemById(pack.iapKey) : nullptr);
}

void StoreOfferItem::On_ButtonUp(Button *)
{
	// The callback keeps its own copies of the store's Ref and the id and never touches this item,
	// which may be gone by then.
	const bool isUnderWay = ProductPurchase::Buy(
		isDiscountAvailable ? pack.iapKeyForDiscount : pack.iapKey, [store = storeContent, id = pack.id](Popup &info) {
			if(!store)
				return;
			store->OnTransactionButtonCompleted(id);
			Log("OfferStore:" + id, "PurchaseCompleted", *store);
			StoreContent::OnPurchaseCompleted.Raise(&store->popup(), &info);
		});
	// No purchase began, so the store must not hear of a press.
	if(!isUnderWay)
		return Log(Localization::Translate(pack.name), "PurchaseNotReady", *storeContent);
	storeContent->OnTransactionButtonPressed(pack.id);
	Log("OfferStore:" + pack.id, "TryingToPurchase", *storeContent);
}

void StoreOfferItem::Log(const std::string &what, const std::string &event, const StoreContent &store)
{
	AnalyticsManager::LogEvent("Purchase:" + what + ":" + event + ":" + store.refererInfo());
}
