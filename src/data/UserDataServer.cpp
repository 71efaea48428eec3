// How the saved game takes in what the back end says.

#include <algorithm>
#include <limits>
#include <set>

#include "core/Config.h"
#include "core/EventManager.h"
#include "data/DataManager.h"
#include "data/GSAnalyticsData.h"
#include "data/UserDailyChallengeData.h"
#include "data/UserData.h"
#include "data/UserDataIO.h"
#include "data/UserLevelData.h"
#include "data/UserSessionData.h"
#include "data/XmlNodes.h"
#include "data/rewards/DailyChallengeManager.h"
#include "data/rewards/RewardManager.h"
#include "engine/base/Log.h"
#include "engine/base/Preferences.h"
#include "level/Level.h"
#include "level/Roadblock.h"
#include "services/AnalyticsManager.h"
#include "services/ServerData.h"

namespace {

int ToCount(int64_t number)
{
	// The server's numbers are wider than an int and may be negative: -5 becomes 0, and 3000000000
	// becomes 2147483647.
	return int(std::clamp<int64_t>(number, 0, std::numeric_limits<int>::max()));
}

constexpr LevelMode MODES[] = {LevelMode::Casual, LevelMode::Ninja};

}

// Applies one record, field by field, without saving in between.
class UserData::Ingestion {
public:
	Ingestion(UserData &user, const ServerData &server) : user(user), dataManager(user.dataManager), server(server) {}

	// The order matters. Roadblocks compare with the finished levels as they were before this
	// record, so they come first; goods come before the offers they mark as bought; Finish tells
	// of the changed sets and saves once everything is in place.
	void Run()
	{
		SetIdentityAndCoins();
		SetUnlocks();
		SetRoadblocks();
		SetGoods();
		SetFinishedLevels();
		SetLevelProgress();
		SetRewards();
		SetSpecialEvents();
		SetSpecialOffers();
		SetDailyChallenge();
		SetSegments();
		Finish();
	}

private:
	void SetText(const std::string &text, void (UserData::*set)(const std::string &, bool))
	{
		// An empty text means that the server said nothing about it, so the player's own value
		// stays. The setters are told not to save.
		if(!text.empty())
			(user.*set)(text, false);
	}

	void SetIdentityAndCoins()
	{
		SetText(server.userName, &UserData::SetUserName);
		SetText(server.password, &UserData::SetPassword);
		SetText(server.facebookId, &UserData::SetFacebookId);
		SetText(server.displayName, &UserData::SetDisplayName);
		if(server.isTestUser)
			user.SetTestUser(*server.isTestUser, false);
		if(server.hardCoins) {
			// A missing number leaves the coins alone; one that is there is announced even if it
			// equals the old count.
			user.SetHardCoin(ToCount(*server.hardCoins), false);
			EventManager::HardCoinCountChanged();
		}
		if(server.softCoins) {
			user.SetSoftCoin(ToCount(*server.softCoins), false);
			EventManager::SoftCoinCountChanged();
		}
		if(const auto spend = server.didSpendMoney())
			user.SetDidSpendMoney(*spend, false);
	}

	void SetUnlocks()
	{
		for(std::string_view name : server.boostersUnlocked.value_or(std::vector<std::string>())) {
			// Both kinds of booster come in one list, and the prefix tells them apart. It is cut
			// off before the rest is looked up; the view makes that possible without changing the
			// server's text.
			const bool isPreBooster = name.starts_with(preBossterPrefix);
			if(isPreBooster)
				name.remove_prefix(preBossterPrefix.size());
			// A name this program does not know becomes None.
			const BoosterType type = ParseEnum<BoosterType>(name).value_or(BoosterType::None);
			if(isPreBooster)
				user.PreBoosterUnlocked(type, false);
			else
				user.BoosterUnlocked(type, false);
		}
		for(const std::string &name : server.bonusesUnlocked.value_or(std::vector<std::string>()))
			user.BonusUnlocked(ParseEnum<BonusType>(name).value_or(BonusType::None), false);
	}

	void SetRoadblocks()
	{
		if(server.roadBlocksUnlocked)
			for(const std::string &prefixed : *server.roadBlocksUnlocked) {
				// Filled by the call below, which splits the text into mode and id.
				LevelMode mode;
				const std::string id = Roadblock::GetRoadblockIdAndLevelMode(prefixed, mode);
				// Only a roadblock that was still closed marks its set as changed. Roadblocks
				// belong to the main level set here.
				if(user.RoadblockUnlocked(mode, id, false))
					changedSets.insert(Level::GetLevelSetId(Level::mainLevelSetName, mode));
			}
		// Whoever has passed a roadblock elsewhere finds it open here.
		for(const LevelMode mode : MODES) {
			const std::string set = Level::GetLevelSetId(Level::mainLevelSetName, mode);
			// The cap keeps the loop within the game's levels, whatever number arrives. If the
			// server says 25 and the player here is at 10, the roadblocks at levels 1 to 24 are
			// opened; a player already at 25 or beyond needs none, and a missing number gives 0
			// and no round at all.
			const int64_t finished = std::min<int64_t>(server.HCLForKey(set).value_or(0), Config::totalLevel + 1);
			for(int level = 1; level < finished && user.LastFinishedLevel(set) < finished; ++level)
				if(const auto id = Roadblock::GetRoadblockId(level); !id.empty())
					user.RoadblockUnlocked(mode, std::string(id), false);
		}
	}

	void SetGoods()
	{
		if(!server.vGoods)
			return;
		for(const auto &[name, count] : *server.vGoods) {
			// Items and goods arrive under one list of names. A name that belongs to an item goes
			// there, any other is kept as a good.
			const auto item = user._inGameItems.find(name);
			if(item != user._inGameItems.end()) {
				dataManager.ChangeInGameItemCount(item->second, count, false);
			} else if(user.SetVGood(name, count, false)) {
				// Goods whose count stayed the same are not noted, so offers and listeners hear of
				// real changes.
				newGoods.push_back(name);
				if(name == Energy::INFINITE_ENERGY_KEY && count > 0)
					user.SetEnergyAsInfinite(false);
			}
		}
	}

	void SetFinishedLevels()
	{
		if(!server.hcls)
			return;
		// The level is raised, never lowered: someone who played on without a connection keeps
		// what was reached here.
		for(const auto &[set, level] : *server.hcls)
			if(user.LastFinishedLevel(set) < ToCount(level)) {
				user.SetLastFinishedLevel(set, ToCount(level), false);
				changedSets.insert(set);
			}
	}

	void SetLevelProgress()
	{
		if(!server.levelProgress)
			return;
		for(const auto &[set, progress] : *server.levelProgress) {
			Log::Error("UpdateLevelStatus called in UserData but is not implemented currently.");
			changedSets.insert(set);
		}
		if(dataManager.dailyChallengeManager().CanUnlockDailyChallenge())
			dataManager.dailyChallengeManager().UnlockDailyChallege(false);
		// An event's level set opens once the player's stars suffice: with 12 stars, an active
		// event that asks for 10 opens and one that asks for 15 stays shut.
		const int stars = dataManager.GetBigestLevelStarCountInSet(Level::mainLevelSetName);
		for(const auto &event : dataManager.specialEvents())
			if(event->IsActive() && event->GetRequiredLevelStars() <= stars)
				user.LevelSetUnlocked(event->GetEventName(), LevelMode::Casual, false);
	}

	void SetRewards()
	{
		bool isAnyNew = false;
		for(const auto &[id, isCollected] : server.gifts.value_or(ServerData::Flags()))
			if(isCollected) {
				const RewardManager::IdParts parts = RewardManager::GetRewardPrefixAndParamater(id);
				// Each reward is taken in silently, and one event follows for all of them. A
				// parameter of 0 means that the prefix alone is the id. CollectReward stands to
				// the right of |=, which calls it even when an earlier reward was new; || would
				// skip it.
				isAnyNew |= user.CollectReward(parts.parameter == 0 ? parts.prefix : id, true, false);
			}
		if(isAnyNew)
			EventManager::UserRewardsChanged();

		for(const auto &[id, gift] : server.timedGifts.value_or(NameTable<ServerData::TimedGift>())) {
			const TimedRewardStatus status = TimedRewardStatusData::GetRewardStatus(gift.status);
			// A collected reward is not touched any more. For others the further status and the
			// earlier start win: 500 here and 400 from the server give 400. This rests on the
			// order of the enum's values.
			const TimedRewardStatusData *known = user.GetTimedRewardStatus(id);
			if(!known)
				user.AddTimedRewardStatus(id, status, gift.endTS, false);
			else if(known->status != TimedRewardStatus::Collected)
				user.ChangeTimedRewardStatus(
					id, std::max(known->status, status), std::min(known->startTime, gift.endTS), false);
		}
		// Done after both lists, as a reward may stand as collected in one while the other still
		// shows it open.
		if(server.gifts || server.timedGifts)
			MarkCollectedTimedRewards();
	}

	void MarkCollectedTimedRewards()
	{
		RewardManager &rewards = dataManager.rewardManager();
		for(const std::string &id : user.collectedRewards()) {
			// Most questions end here: an id that is no timed level reward needs no status.
			if(!rewards.FindRawTimedLevelRewardData(id))
				continue;
			if(!user.GetTimedRewardStatus(id))
				rewards.AddTimedRewardStatus(id, TimedRewardStatus::Collected, 0, false);
			else
				rewards.ChangeTimedRewardStatus(id, TimedRewardStatus::Collected, false);
		}
	}

	bool IsSame(const SpecialEventUserData *known, const ServerData::VorlikEvent &event) const
	{
		// The url is not compared, since it is set later through SetSpecialEventUrl. A time the
		// server leaves out counts as 0, the way it is stored.
		return known && known->version == event.version && known->requiredLevelStars == event.minStars &&
			   known->startTime == event.startTS.value_or(0) && known->endTime == event.endTS.value_or(0);
	}

	void SetSpecialEvents()
	{
		if(!server.specialEvents)
			return;
		// The same number of events and a match for each means nothing to do. This also keeps the
		// urls already known, which the rebuilding below would drop.
		const bool isSame = server.specialEvents->Size() == user._specialEvents.size() &&
							std::ranges::all_of(*server.specialEvents, [this](const auto &event) {
								return IsSame(user.GetSpecialEvent(event.second.name), event.second);
							});
		if(isSame)
			return;
		// Otherwise list and document are both emptied and built anew, so events the server no
		// longer names disappear.
		user._specialEvents.clear();
		XmlNodes::Open(user.Root(), "SpecialEvents").remove_children();
		for(const auto &[key, event] : *server.specialEvents) {
			// The name also names the event's level set.
			if(!Level::IsValidSetName(event.name)) {
				Log::Error("A special event cannot be called \"" + event.name + '"');
				continue;
			}
			// The second field is the url, empty until SetSpecialEventUrl fills it.
			user._specialEvents.push_back({event.name, "", event.version, ToCount(event.minStars),
				event.startTS.value_or(0), event.endTS.value_or(0)});
			user.AppendSpecialEventNode(user._specialEvents.back());
		}
		EventManager::SpecialEventsUserDataUpdated();
	}

	void SetSpecialOffers()
	{
		bool isChanged = false;
		for(const auto &[id, offer] : server.specialOffers.value_or(NameTable<ServerData::SpecialOffer>()))
			isChanged |= SetSpecialOffer(id, offer);
		// New goods are reason enough to go on, for one of them may be the pack of an offer. A
		// good that is no offer does no harm below: changing an unknown offer gives false.
		if(!isChanged && newGoods.empty())
			return;
		// An offer whose pack the player owns is bought.
		for(const auto &[name, count] : user.vGoods())
			if(count >= 1)
				isChanged |= user.ChangeSpecialOfferStatus(name, SpecialOfferStatus::Bought, false);
		if(isChanged)
			EventManager::SpecialOffersChanged();
		if(!newGoods.empty())
			EventManager::VGoodsChanged(newGoods);
	}

	bool SetSpecialOffer(const std::string &id, const ServerData::SpecialOffer &offer)
	{
		const int64_t end = offer.endTS.value_or(0);
		const bool isAhead = end > Utils::GetGMTInSeconds();
		// Without an end the offer has not been set going; an end that is exactly now has already
		// passed.
		const SpecialOfferStatus status = end <= 0  ? SpecialOfferStatus::NotSetted
										  : isAhead ? SpecialOfferStatus::Running
													: SpecialOfferStatus::Expired;
		const SpecialOfferData *known = user.GetSpecialOfferStatus(id);
		if(!known)
			return user.AddSpecialOfferStatus({id, offer.offerId, offer.duration, end, status, false}, false);
		// A higher number is a new round of the offer, so it starts unseen, even after the last
		// was bought. If number 3 expired and number 4 comes, it takes the place; a round still
		// running is not cut short.
		if(known->status != SpecialOfferStatus::Running && known->number < offer.offerId)
			return user.ChangeSpecialOfferStatus(id, offer.offerId, status, offer.duration, end, false, false);
		// Within a round just a new end counts, and not for an offer that has expired or been
		// bought.
		if(end <= 0 || known->endTime == end || known->status == SpecialOfferStatus::Expired ||
			known->status == SpecialOfferStatus::Bought)
			return false;
		// The player has met this offer before, so the seen mark is carried over.
		return user.ChangeSpecialOfferStatus(id, offer.offerId, status, offer.duration, end, known->hasSeen, false);
	}

	void SetDailyChallenge()
	{
		UserDailyChallengeData &daily = user.dailyChallengeData();
		for(const auto &[id, isCompleted] : server.completedDailyLevels.value_or(ServerData::Flags()))
			if(isCompleted)
				isDailyChallengeCompleted |= daily.DailyChallengeCompleted(id, false);
		// Set without saving; Finish saves the daily challenge's data if this or a completed
		// challenge came in.
		if(server.dailyLevelsProgressVersion)
			daily.SetDailyChallengeProgressVersion(*server.dailyLevelsProgressVersion, false);
	}

	void SetSegments()
	{
		if(!server.segments)
			return;
		// A copy, because the comparison needs the old segments whole and the originals are
		// cleared below.
		const NameTable<std::string> before = user._segments;
		const bool isAnyNew = ReportSegments("Removed", before, *server.segments);
		// The call stands before || so that it is made in any case; behind it, additions would go
		// unreported whenever something was removed. A value that changes from "a" to "b" is
		// reported as "a" removed and "b" added.
		if(!(ReportSegments("Added", *server.segments, before) || isAnyNew))
			return;
		user._segments.Clear();
		pugi::xml_node node = XmlNodes::Open(user.Root(), "Segments");
		node.remove_children();
		for(const auto &[key, value] : *server.segments)
			if(!value.empty() && XmlNodes::CheckName(key)) {
				user._segments[key] = value;
				XmlNodes::ChangeNodeValue(node, key, value);
			}
		EventManager::UserSegmentChanged();
	}

	// Tell analytics what some segments have that the others do not.
	bool ReportSegments(const char *what, const NameTable<std::string> &some, const NameTable<std::string> &others)
	{
		bool isAny = false;
		for(const auto &[key, value] : some)
			if(const std::string *other = others.Find(key); !other || *other != value) {
				AnalyticsManager::LogEvent(std::string("Segments:") + what + ':' + key + ':' + value);
				isAny = true;
			}
		return isAny;
	}

	void Finish()
	{
		bool isAnySet = false;
		// An id that cannot be split into name and mode is passed over. Roadblocks are brought up
		// to date before listeners hear of the set, since they may look at them.
		for(const std::string &id : changedSets)
			if(const Level::Id set = Level::GetLevelSetNameAndMode(id); set.isValid) {
				dataManager.UpdateRoadblocks(set.levelSetName, set.levelMode, false);
				EventManager::UserLevelStatusChanged(set.levelSetName, set.levelMode, &user);
				isAnySet = true;
			}
		// The daily challenge has a save of its own, apart from the one below.
		if(isDailyChallengeCompleted || server.dailyLevelsProgressVersion)
			user.dailyChallengeData().Save();
		if(isDailyChallengeCompleted)
			EventManager::DailyChallengeUserDataChanged();
		if(isAnySet)
			EventManager::AnyOfUserLevelStatusChanged();
		// The one save for all the steps above, which passed false throughout. The general event
		// follows it.
		user.Save();
		EventManager::UserDataChanged(&user);
	}

	UserData &user;
	// Declared before nothing that depends on it, but taken from user in the constructor, so user
	// has to be valid for as long as this object works.
	DataManager &dataManager;
	const ServerData &server;
	// A set, so that a level set changed by roadblocks and by finished levels is announced once.
	std::set<std::string> changedSets;
	std::vector<std::string> newGoods;
	bool isDailyChallengeCompleted = false;
};

void UserData::IngestServerData(const ServerData &serverData)
{
	// A guest takes on the id of the record's player. If that fails the id stays the guest's, the
	// comparison below does not hold and nothing is taken in; the same keeps out a record of some
	// other player.
	if(playerId() == guestPlayerName && serverData.playerId != guestPlayerName)
		AdoptPlayerId(serverData.playerId);
	if(playerId() == serverData.playerId)
		Ingestion(*this, serverData).Run();
}

// Until the id of the current player changes on the disk, a start of the game still finds the guest's files whole; from
// then on it finds the new ones.
void UserData::AdoptPlayerId(const std::string &newPlayerId)
{
	// The id becomes part of file names, so it is checked before anything is changed or copied.
	if(!UserDataIO::IsPlayerId(newPlayerId)) {
		Log::Error("Not a player's id: \"" + newPlayerId + '"');
		return;
	}
	std::vector<UserDataFile *> files = {this};
	std::ranges::copy(OtherFiles(), std::back_inserter(files));
	// The new id is put into the data before the copies are made, while playerId() still gives the
	// old one; that is what the way back below relies on.
	Set(values.playerId, newPlayerId, false);
	// Stops at the first file that cannot be copied. The guest goes on with the old files, which
	// have not been deleted.
	if(!std::ranges::all_of(files, [&](UserDataFile *file) { return file->CopyToPlayer(newPlayerId); })) {
		Set(values.playerId, playerId(), false);
		return;
	}
	// Kept before SetPlayer changes it: the names of the old files are needed for deleting them.
	const std::string oldPlayerId = playerId();
	for(UserDataFile *file : files)
		file->SetPlayer(newPlayerId);
	dataManager.ChangeCurrentPlayerId(newPlayerId);
	// The old files go only after the new current id has reached the disk. If it has not, they
	// stay, because the next start may still look for them.
	if(Preferences::Flush())
		for(const UserDataFile *file : files)
			UserDataIO::DeleteFile(file->GetFilename(oldPlayerId));
	AnalyticsManager::SetPlayerId(newPlayerId);
}
