/*
 * Looks up store packs in the game settings and moves the special offers in the user data from
 * waiting to running to expired. No timer does this: the change happens when somebody asks for the
 * offers, so GetSpecialOffers and GetActiveSpecialOffer can write to the user data and save it.
 */
#include "data/rewards/StoreOfferManager.h"

#include <algorithm>

#include "core/Utils.h"
#include "data/DataManager.h"
#include "services/BackEndReports.h"
#include "services/StoreBiller.h"

std::shared_ptr<const std::vector<StoreOfferPack>> StoreOfferManager::offerPacks() const
{
	const auto settings = dataManager.gameSettings();
	// The pointer leads to the list but shares ownership of the whole settings, which therefore
	// live as long as a caller holds it.
	return {settings, &settings->offerPacks};
}

std::shared_ptr<const StoreOfferPack> StoreOfferManager::GetOfferPack(std::string_view id) const
{
	const auto packs = offerPacks();
	const auto it = std::ranges::find(*packs, id, &StoreOfferPack::id);
	return it != packs->end() ? std::shared_ptr<const StoreOfferPack>(packs, &*it) : nullptr;
}

std::vector<SpecialOfferData> StoreOfferManager::GetSpecialOffers(bool setOfferTimer)
{
	UserData &user = dataManager.userData();
	const int64_t now = Utils::GetGMTInSeconds();
	// No time runs off for what nobody can buy yet.
	const bool canStart = setOfferTimer && StoreBiller::Initialised();
	bool isChanged = false;
	std::vector<SpecialOfferData> offers;
	for(const SpecialOfferData &offer : user.specialOffers()) {
		const bool hasPack = bool(GetOfferPack(offer.id));
		// The end itself is already too late: started at 1000 with a duration of 3600, an offer
		// ends at 4600 and expires when now is 4600. This happens even when its pack is gone.
		if(offer.status == SpecialOfferStatus::Running && now >= offer.endTime) {
			isChanged |= SpecialOfferExpired(offer.id, false);
		} else if(offer.status == SpecialOfferStatus::NotSetted && canStart && hasPack && offer.duration >= 1) {
			const int64_t end = now + offer.duration;
			isChanged |= user.ChangeSpecialOfferStatus(
				offer.id, offer.number, SpecialOfferStatus::Running, offer.duration, end, false, false);
			BackEndReports::SpecialOfferStarted(offer.id, end);
		}
		if(hasPack)
			offers.push_back(offer);
	}
	// Expiring above passes false for save, so that several changes cost one save here.
	if(isChanged)
		user.Save();
	return offers;
}

std::optional<SpecialOfferData> StoreOfferManager::GetActiveSpecialOffer(bool setOfferTimer)
{
	std::vector<SpecialOfferData> offers = GetSpecialOffers(setOfferTimer);
	std::erase_if(offers, [](const auto &offer) { return offer.status != SpecialOfferStatus::Running; });
	// Of offers that end at 500 and 300 the second is taken; with equal ends, the earlier in the
	// list.
	const auto first = std::ranges::min_element(offers, {}, &SpecialOfferData::endTime);
	return first != offers.end() ? std::optional(*first) : std::nullopt;
}

bool StoreOfferManager::HasSpecialOfferSeen(std::string_view offerId, int64_t offerNumber) const
{
	const SpecialOfferData *offer = dataManager.userData().GetSpecialOfferStatus(offerId);
	return offer && offer->number == offerNumber && offer->hasSeen;
}

void StoreOfferManager::SetSpecialOffer(const std::string &offerId, int64_t offerNumber, bool seen)
{
	const SpecialOfferData *offer = dataManager.userData().GetSpecialOfferStatus(offerId);
	// A number that no longer matches belongs to another offer of the same pack, whose seen mark
	// must stay as it is.
	if(offer && offer->number == offerNumber)
		dataManager.userData().ChangeSpecialOfferStatus(offerId, seen, true);
}

bool StoreOfferManager::SpecialOfferExpired(const std::string &offerId, bool save)
{
	const bool isNew = dataManager.userData().ChangeSpecialOfferStatus(offerId, SpecialOfferStatus::Expired, save);
	// Without a back end the status still changes; just the report is left out.
	if(BackEndReports *backEnd = dataManager.backEnd; backEnd && isNew)
		backEnd->SpecialOfferEnded(offerId, "Expired");
	return isNew;
}
