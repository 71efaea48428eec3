/*
 * Lists the packs on offer in the store, one below the other, or a label when there are none. Init
 * remembers the store and builds the list; changes to settings, special offers or owned goods
 * build it anew. InitPacks joins the store's packs with the player's special offers by id to
 * decide what is shown.
 */
#include "ui/popups/StoreOfferContent.h"

#include <algorithm>

#include "core/EventManager.h"
#include "data/DataManager.h"
#include "data/rewards/StoreOfferManager.h"
#include "engine/scene/Template.h"
#include "online/GSManager.h"
#include "services/AnalyticsManager.h"
#include "services/StoreBiller.h"
#include "ui/popups/StoreContent.h"
#include "ui/popups/StoreOfferItem.h"

namespace {

constexpr int MOST_OFFERS = 3;
constexpr float FIRST = 1.75f, PITCH = 3.1f;

}

void StoreOfferContent::Describe(Description<StoreOfferContent> &d)
{
	d.Field("items", &StoreOfferContent::items);
	d.Field("label", &StoreOfferContent::label);
}

void StoreOfferContent::Enabled()
{
	const auto update = [this] {
		// An event can arrive before Init, when there is no store yet to hand to the items.
		if(storeContent)
			InitPacks();
	};
	Listen(EventManager::OnGameSettingsChanged, update);
	Listen(EventManager::OnSpecialOffersChanged, update);
	Listen(EventManager::OnVGoodsChanged, [update](const std::vector<std::string> &) { update(); });
}

bool StoreOfferContent::Init(StoreContent &store)
{
	storeContent = store;
	StoreOfferManager &offers = DataManager::Instance()->storeOfferManager();
	// Opening this tab marks the active special offer as seen, which StoreContent::Init checks for
	// its badge.
	if(const auto offer = offers.GetActiveSpecialOffer(false))
		offers.SetSpecialOffer(offer->id, offer->number, true);
	Log("Open");
	// Nobody comes first to what cannot be bought.
	return InitPacks() && StoreBiller::Initialised();
}

bool StoreOfferContent::InitPacks()
{
	// The list is built from scratch each time, so the old items have to go first or they would
	// appear twice.
	for(Object *item : items->Children())
		item->Destroy();
	StoreOfferManager &manager = DataManager::Instance()->storeOfferManager();
	const std::vector<SpecialOfferData> offers = manager.GetSpecialOffers(true);
	const auto packs = manager.offerPacks();
	int count = 0;
	for(const StoreOfferPack &pack : *packs) {
		const auto offer = std::ranges::find(offers, pack.id, &SpecialOfferData::id);
		const bool isSpecial = offer != offers.end();
		// A special offer's status outranks the hidden flag: a hidden pack appears while its offer
		// is running, and a visible one disappears if its offer is not.
		const bool isOffered = isSpecial ? offer->status == SpecialOfferStatus::Running : !pack.hidden;
		if(count == MOST_OFFERS || !isOffered || GSManager::Instance()->IsOfferAlreadyBought(pack.id))
			continue;
		Object *item = Template::Instantiate("Store Offer Item", items.Get());
		// The items sit at y -1.75, -4.85 and -7.95.
		item->SetPosition({0.f, -FIRST - PITCH * float(count++), 0.f});
		item->Get<StoreOfferItem>()->Init(pack, isSpecial ? &*offer : nullptr, *storeContent);
	}
	label->Owner().SetActive(count == 0);
	return count > 0;
}

void StoreOfferContent::Log(const std::string &event) const
{
	AnalyticsManager::LogEvent("Purchase:OfferStore:" + event + ":" + storeContent->refererInfo());
}
