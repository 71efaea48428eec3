// The part of the saved game about rewards, offers, events and segments.

#include <algorithm>

#include "core/EventManager.h"
#include "core/Utils.h"
#include "data/UserData.h"
#include "data/XmlFields.h"
#include "engine/base/Log.h"

namespace {

// The record of that id, or none.
template<class List, class Id>
auto Find(List &list, std::string_view id, Id member) -> decltype(list.data())
{
	// The pointer leads into the list itself: writing through it changes the record, and adding or
	// removing records can make it invalid. A const list gives a pointer to const.
	const auto it = std::ranges::find(list, id, member);
	return it != list.end() ? &*it : nullptr;
}

// These names must match what AppendSpecialEventNode writes. A name changed in one place alone
// would leave the field unread at the next start.
const XmlFields<SpecialEventUserData> EVENT_FIELDS = {
	{"n", &SpecialEventUserData::eventName},
	{"v", &SpecialEventUserData::version},
	{"u", &SpecialEventUserData::url},
	{"rs", &SpecialEventUserData::requiredLevelStars},
	{"st", &SpecialEventUserData::startTime},
	{"et", &SpecialEventUserData::endTime},
};

// The id is the element's name and the status is a word that has to be turned into an enum value,
// so both are read by hand beside this table.
const XmlFields<TimedRewardStatusData> TIMED_FIELDS = {{"startTime", &TimedRewardStatusData::startTime}};

// The same division as for timed rewards; WriteOffer writes these names.
const XmlFields<SpecialOfferData> OFFER_FIELDS = {
	{"number", &SpecialOfferData::number},
	{"duration", &SpecialOfferData::duration},
	{"endTime", &SpecialOfferData::endTime},
	{"seen", &SpecialOfferData::hasSeen},
};

constexpr const char *TIMED_REWARDS = "Rewards/Timed";
constexpr const char *OFFERS = "SpecialOffers";

}

void UserData::ReadRewardsAndOffers()
{
	for(pugi::xml_node node : Root().first_element_by_path("Rewards/Collected").children())
		_collectedRewards.emplace_back(node.name());
	for(pugi::xml_node node : Root().first_element_by_path(TIMED_REWARDS).children()) {
		// The record is put into the list first and filled through the reference, which holds
		// because nothing else is added before the next round.
		TimedRewardStatusData &reward = _timedRewardsStatus.emplace_back();
		reward.id = node.name();
		reward.status = TimedRewardStatusData::GetRewardStatus(node.child_value("status"));
		TIMED_FIELDS.ReadWhatFits(reward, node);
	}
	for(pugi::xml_node node : Root().child(OFFERS).children()) {
		SpecialOfferData &offer = _specialOffers.emplace_back();
		offer.id = node.name();
		offer.status = SpecialOfferData::GetOfferStatus(node.child_value("status"));
		OFFER_FIELDS.ReadWhatFits(offer, node);
	}
	// An event takes its name from the field "n", not from its element.
	for(pugi::xml_node node : Root().child("SpecialEvents").children())
		EVENT_FIELDS.ReadWhatFits(_specialEvents.emplace_back(), node);
	// A segment without text is left out, just as when segments come from the server.
	for(pugi::xml_node node : Root().child("Segments").children())
		if(*node.child_value())
			_segments[node.name()] = node.child_value();
}

pugi::xml_node UserData::RewardsNode(const char *name)
{
	const pugi::xml_node rewards = XmlNodes::Open(Root(), "Rewards");
	// All the parts are opened in a fixed order, whichever is asked for, so their places do not
	// depend on what the player did first. The name must be one of these, or the result is an
	// empty node.
	for(const char *part : {"Collected", "Timed", "UserSettings"})
		XmlNodes::Open(rewards, part);
	return rewards.child(name);
}

bool UserData::CollectReward(const std::string &rewardId, bool silence, bool save)
{
	// A reward is collected once. The check on the name comes before memory changes, so the list
	// holds nothing the document could not take.
	if(IsRewardCollected(rewardId) || !XmlNodes::CheckName(rewardId))
		return false;
	_collectedRewards.push_back(rewardId);
	XmlNodes::Append(RewardsNode("Collected"), rewardId);
	// Saved before anyone is told, so that a listener does not act on a reward still waiting for
	// the disk.
	SaveIf(save);
	if(!silence)
		EventManager::UserRewardsChanged();
	// True means that the reward is new, whether or not a save was asked for. The server's intake
	// relies on this to decide if it has to tell anyone.
	return true;
}

bool UserData::IsRewardCollected(std::string_view rewardId) const
{
	return Utils::Contains(_collectedRewards, rewardId);
}

bool UserData::SetLevelRewardPopupHelperButtonShowCount(int count, bool save)
{
	// Called for its effect alone: it sets up the parts of the rewards in their order before the
	// value is set.
	RewardsNode("UserSettings");
	return Set(values.levelRewardPopupHelperButtonShowCount, count, save);
}

const TimedRewardStatusData *UserData::GetTimedRewardStatus(std::string_view rewardId) const
{
	// Do not keep the pointer over a call that adds or removes timed rewards; the list may move.
	return Find(_timedRewardsStatus, rewardId, &TimedRewardStatusData::id);
}

bool UserData::AddTimedRewardStatus(const std::string &rewardId, TimedRewardStatus status, int64_t startTime, bool save)
{
	if(GetTimedRewardStatus(rewardId) || !XmlNodes::CheckName(rewardId))
		return false;
	// The start time stands before the status here, the other way round than in the parameters.
	_timedRewardsStatus.push_back({rewardId, startTime, status});
	// A new element can simply be appended, since the check above ruled out a record with this id.
	// ChangeTimedRewardStatus opens the existing one instead.
	const pugi::xml_node node = XmlNodes::Append(RewardsNode("Timed"), rewardId);
	XmlNodes::ChangeNodeValue(node, "startTime", startTime);
	XmlNodes::ChangeNodeValue(node, "status", NameOf(status));
	return SaveIf(save);
}

bool UserData::ChangeTimedRewardStatus(
	const std::string &rewardId, TimedRewardStatus status, int64_t startTime, bool save)
{
	TimedRewardStatusData *reward = Find(_timedRewardsStatus, rewardId, &TimedRewardStatusData::id);
	// An unknown reward is not added, and one with the same status and start costs no write.
	if(!reward || (reward->status == status && reward->startTime == startTime))
		return false;
	reward->status = status;
	reward->startTime = startTime;
	const pugi::xml_node node = XmlNodes::Open(RewardsNode("Timed"), rewardId);
	XmlNodes::ChangeNodeValue(node, "startTime", startTime);
	XmlNodes::ChangeNodeValue(node, "status", NameOf(status));
	return SaveIf(save);
}

void UserData::RemoveTimedLevelRewardStatus(const std::string &rewardId, bool save)
{
	// An id that is not there does no harm to the list or the document, but the save is made in
	// that case too.
	std::erase_if(_timedRewardsStatus, [&](const auto &reward) { return reward.id == rewardId; });
	RewardsNode("Timed").remove_child(rewardId.c_str());
	SaveIf(save);
}

const SpecialOfferData *UserData::GetSpecialOfferStatus(std::string_view offerId) const
{
	return Find(_specialOffers, offerId, &SpecialOfferData::id);
}

bool UserData::AddSpecialOfferStatus(const SpecialOfferData &offer, bool save)
{
	// An offer already known is refused, not updated; that is the task of
	// ChangeSpecialOfferStatus.
	if(GetSpecialOfferStatus(offer.id) || !XmlNodes::CheckName(offer.id))
		return false;
	Log::Info("OFFER ADDED: " + offer.id + " - num: " + std::to_string(offer.number) +
			  " - dur: " + std::to_string(offer.duration) + " - endTime: " + std::to_string(offer.endTime) +
			  " - status: " + std::string(NameOf(offer.status)));
	_specialOffers.push_back(offer);
	WriteOffer(offer);
	return SaveIf(save);
}

void UserData::WriteOffer(const SpecialOfferData &offer)
{
	// Opens the offer's element or makes it, so adding and changing can share this method.
	const pugi::xml_node node = XmlNodes::Open(XmlNodes::Open(Root(), OFFERS), offer.id);
	XmlNodes::ChangeNodeValue(node, "number", offer.number);
	XmlNodes::ChangeNodeValue(node, "duration", offer.duration);
	XmlNodes::ChangeNodeValue(node, "endTime", offer.endTime);
	XmlNodes::ChangeNodeValue(node, "status", NameOf(offer.status));
	XmlNodes::ChangeNodeValue(node, "seen", offer.hasSeen);
}

bool UserData::ChangeOffer(const std::string &offerId, bool save, const std::function<bool(SpecialOfferData &)> &change)
{
	SpecialOfferData *offer = Find(_specialOffers, offerId, &SpecialOfferData::id);
	// The callback alters the offer in place and says whether it did. The document is written
	// after a real change alone, so the variants below need no code for that.
	if(!offer || !change(*offer))
		return false;
	WriteOffer(*offer);
	return SaveIf(save);
}

bool UserData::ChangeSpecialOfferStatus(const std::string &offerId, int64_t offerNumber, SpecialOfferStatus status,
	int64_t duration, int64_t endTime, bool hasSeen, bool save)
{
	return ChangeOffer(offerId, save, [&](SpecialOfferData &offer) {
		// Number and seen mark are not compared: a call that differs in these alone leaves the
		// offer as it is.
		if(offer.status == status && offer.endTime == endTime && offer.duration == duration)
			return false;
		offer = {offerId, offerNumber, duration, endTime, status, hasSeen};
		return true;
	});
}

bool UserData::ChangeSpecialOfferStatus(const std::string &offerId, SpecialOfferStatus status, bool save)
{
	// exchange stores the new status and hands back the old one. From Running to Bought they
	// differ and the offer is written; Bought once more gives false.
	return ChangeOffer(
		offerId, save, [status](SpecialOfferData &offer) { return std::exchange(offer.status, status) != status; });
}

bool UserData::ChangeSpecialOfferStatus(const std::string &offerId, bool hasSeen, bool save)
{
	return ChangeOffer(
		offerId, save, [hasSeen](SpecialOfferData &offer) { return std::exchange(offer.hasSeen, hasSeen) != hasSeen; });
}

void UserData::RemoveSpecialOfferStatus(const std::string &offerId, bool save)
{
	// The document is touched and saved only if an offer was really removed from the list.
	if(std::erase_if(_specialOffers, [&](const auto &offer) { return offer.id == offerId; })) {
		Root().child(OFFERS).remove_child(offerId.c_str());
		SaveIf(save);
	}
}

const SpecialEventUserData *UserData::GetSpecialEvent(std::string_view eventName) const
{
	return Find(_specialEvents, eventName, &SpecialEventUserData::eventName);
}

void UserData::SetSpecialEventUrl(const std::string &eventName, const std::string &url, int version, bool save)
{
	SpecialEventUserData *event = Find(_specialEvents, eventName, &SpecialEventUserData::eventName);
	if(!event)
		return;
	event->url = url;
	event->version = version;
	// The element is made anew because empty fields are left out when writing. Changed in place,
	// it would keep its old "u" after the url became empty. The event's element moves to the end
	// by this.
	Root().child("SpecialEvents").remove_child(eventName.c_str());
	AppendSpecialEventNode(*event);
	SaveIf(save);
}

void UserData::AppendSpecialEventNode(const SpecialEventUserData &event)
{
	const pugi::xml_node node = XmlNodes::Append(XmlNodes::Open(Root(), "SpecialEvents"), event.eventName);
	// The name is written as a field too, since reading takes it from there.
	XmlNodes::ChangeNodeValue(node, "n", event.eventName);
	XmlNodes::ChangeNodeValue(node, "v", event.version);
	// From here on, fields that are empty or not above 0 get no element.
	if(!event.url.empty())
		XmlNodes::ChangeNodeValue(node, "u", event.url);
	if(event.requiredLevelStars > 0)
		XmlNodes::ChangeNodeValue(node, "rs", event.requiredLevelStars);
	if(event.startTime > 0)
		XmlNodes::ChangeNodeValue(node, "st", event.startTime);
	if(event.endTime > 0)
		XmlNodes::ChangeNodeValue(node, "et", event.endTime);
}
