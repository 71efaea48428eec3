/*
 * Finds rewards by id, settles what each would give right now, and pays it out once. A Get call
 * copies the raw definition and resolves its goods, drawing one by weight where they are random.
 * The copy that was shown must be the one handed to CollectReward, since another Get could draw
 * another good. CollectReward pays, records the id in the user data, which bars a second payment,
 * and reports to the back end. Two subscribed events pay the Facebook reward and gather friends.
 */
#include "data/rewards/RewardManager.h"

#include <algorithm>

#include "core/EventManager.h"
#include "core/Utils.h"
#include "data/DataManager.h"
#include "data/InGameItemKeys.h"
#include "engine/base/WeightedDraw.h"
#include "services/AnalyticsManager.h"
#include "services/BackEndReports.h"
#include "services/GSEventManager.h"
#include "services/SocialManager.h"

namespace {

// Stands for any booster in a list of random goods.
const std::string ALL_BOOSTERS = "AllBoosters";

constexpr int ENERGY_WEIGHT = 25;
// A booster starts at this weight and loses ten for each one owned: with three in stock it weighs
// 70, against 25 for energy.
constexpr int BOOSTER_WEIGHT = 100;
constexpr int WEIGHT_LESS_PER_BOOSTER = 10;

// The result points into the list itself, so it must not be kept once the list is replaced or
// removed.
template<class List>
auto Find(const List &list, std::string_view id) -> decltype(list.data())
{
	const auto it = std::ranges::find(list, id, &RewardData::id);
	return it != list.end() ? &*it : nullptr;
}

template<class Reward>
const Reward *FindInSets(const NameTable<std::vector<Reward>> &sets, std::string_view id)
{
	// An id that occurs in several sets yields the first one met, so ids should be unique across
	// level sets.
	for(const auto &[name, rewards] : sets)
		if(const Reward *reward = Find(rewards, id))
			return reward;
	return nullptr;
}

bool IsGood(const std::string &key)
{
	return key == InGameItemKeys::GetEnergyKey() || InGameItemKeys::GetBoosterType(key) != BoosterType::None;
}

std::vector<std::string> AllBoosters()
{
	std::vector<std::string> keys;
	// Types without a key are left out, as there would be no item to give.
	for(const auto &type : EnumValues<BoosterType>)
		if(const std::string key = InGameItemKeys::GetBoosterKey(type.value); !key.empty())
			keys.push_back(key);
	return keys;
}

}

RewardManager::RewardManager(DataManager &dataManager) : dataManager(dataManager)
{
	// Both handlers capture this, so the manager must stay at its address while the subscriptions
	// live.
	friendsUpdated = GSEventManager::OnFriendsListUpdated.Subscribe([this] { OnFriendListUpdated(); });
	loginChanged = GSEventManager::OnFacebookAuthChange.Subscribe([this](bool) { OnFacebookStatusChange(); });
}

void RewardManager::SetLevelRewards(const std::string &levelSetName, std::vector<RewardData> rewards)
{
	if(!rewards.empty())
		levelRewards[levelSetName] = std::move(rewards);
}

void RewardManager::SetTimedLevelRewards(const std::string &levelSetName, std::vector<TimedRewardData> rewards)
{
	if(!rewards.empty())
		timedLevelRewards[levelSetName] = std::move(rewards);
}

const RewardData *RewardManager::FindRawRewardData(std::string_view rewardId) const
{
	return Find(dataManager.gameSettings()->rewards.rewards, rewardId);
}

const RewardData *RewardManager::FindRawLevelRewardData(std::string_view rewardId) const
{
	return FindInSets(levelRewards, rewardId);
}

const TimedRewardData *RewardManager::FindRawTimedLevelRewardData(std::string_view rewardId) const
{
	return FindInSets(timedLevelRewards, rewardId);
}

const TimedRewardData *RewardManager::FindRawTimedLevelRewardData(
	std::string_view levelSetName, std::string_view rewardId) const
{
	const auto *rewards = timedLevelRewards.Find(levelSetName);
	return rewards ? Find(*rewards, rewardId) : nullptr;
}

std::optional<RewardData> RewardManager::GetReward(std::string_view rewardId) const
{
	return Resolve(FindRawRewardData(rewardId));
}

std::optional<RewardData> RewardManager::GetLevelReward(std::string_view rewardId) const
{
	return Resolve(FindRawLevelRewardData(rewardId));
}

std::optional<RewardData> RewardManager::GetTimedLevelReward(std::string_view rewardId) const
{
	return Resolve(FindRawTimedLevelRewardData(rewardId));
}

std::optional<RewardData> RewardManager::Resolve(const RewardData *raw) const
{
	if(!raw)
		return std::nullopt;
	RewardData reward = *raw;
	// Coins are kept even when no good could be drawn. A reward without coins then comes to
	// nothing, and the result is empty.
	reward.vGoods = ResolveGoods(*raw);
	// The goods are final now, so whoever gets the copy must not draw again.
	reward.isVGoodsRandom = false;
	const bool isWorthIt = reward.hardCoin > 0 || reward.softCoin > 0 || !reward.vGoods.IsEmpty();
	return isWorthIt ? std::optional(reward) : std::nullopt;
}

NameCounts RewardManager::ResolveGoods(const RewardData &raw) const
{
	NameCounts goods;
	std::vector<std::string> keys;
	for(const auto &[key, count] : raw.vGoods)
		if(IsGood(key))
			keys.push_back(key);
	// A fixed list gives each known good with its own count; unknown keys are dropped silently.
	if(!raw.isVGoodsRandom) {
		for(const std::string &key : keys)
			goods[key] = *raw.vGoods.Find(key);
		return goods;
	}
	// This entry takes the place of the whole list, and its count goes to the one booster drawn:
	// "AllBoosters,2" gives two of a single kind.
	const int *anyBooster = raw.vGoods.Find(ALL_BOOSTERS);
	if(const std::string key = DrawGood(anyBooster ? AllBoosters() : keys); !key.empty())
		goods[key] = anyBooster ? *anyBooster : *raw.vGoods.Find(key);
	return goods;
}

int RewardManager::WeightOf(const std::string &key) const
{
	const InGameItem *item = dataManager.GetInGameItem(key);
	if(!item)
		return 0;
	// Full energy weighs nothing, as more of it would be of no use.
	if(key == InGameItemKeys::GetEnergyKey())
		return item->count() < item->settings()->maxAmount ? ENERGY_WEIGHT : 0;
	// Rather what the player has little of.
	const bool isUnlocked = dataManager.userData().IsBoosterUnlocked(InGameItemKeys::GetBoosterType(key));
	// The floor of 1 keeps an unlocked booster in the draw: with 12 owned the sum would be -20. A
	// locked one weighs nothing.
	return isUnlocked ? std::max(BOOSTER_WEIGHT - WEIGHT_LESS_PER_BOOSTER * item->count(), 1) : 0;
}

std::string RewardManager::DrawGood(const std::vector<std::string> &candidates) const
{
	const auto drawn = Random::Draw(candidates, [this](const std::string &key) { return WeightOf(key); });
	return drawn != candidates.end() ? *drawn : std::string();
}

void RewardManager::GiveCoins(DataManager &dataManager, int hardCoin, int softCoin, const std::string &reasonInfo)
{
	using namespace AnalyticsManager;
	if(hardCoin > 0) {
		dataManager.AddHardCoin(hardCoin, false);
		GainResource(ResourceCurrency::HardCoin, hardCoin, ResourceItemType::Gift, reasonInfo);
	}
	if(softCoin > 0) {
		dataManager.AddSoftCoin(softCoin, false);
		GainResource(ResourceCurrency::SoftCoin, softCoin, ResourceItemType::Gift, reasonInfo);
	}
}

void RewardManager::GiveGoods(DataManager &dataManager, const NameCounts &vGoods, const std::string &reasonInfo)
{
	using namespace AnalyticsManager;
	for(const auto &[key, count] : vGoods) {
		// Counts of zero or less, keys that are no goods and items that cannot be found are
		// skipped, and the rest are still given.
		InGameItem *item = count > 0 && IsGood(key) ? dataManager.GetInGameItem(key) : nullptr;
		if(!item)
			continue;
		dataManager.ChangeInGameItemCount(*item, item->count() + count, false);
		// Energy is reported to analytics as a currency; boosters are not reported here.
		if(key == InGameItemKeys::GetEnergyKey())
			GainResource(ResourceCurrency::Energy, count, ResourceItemType::Gift, reasonInfo);
	}
}

bool RewardManager::CollectReward(const RewardData &reward, const std::string &reasonInfo)
{
	const IdParts parts = GetRewardPrefixAndParamater(reward.id);
	// Both checks come before anything is given, so a refused reward leaves coins and goods
	// untouched.
	if(IsRewardCollected(reward.id) || !parts.isValid)
		return false;
	GiveCoins(dataManager, reward.hardCoin, reward.softCoin, reasonInfo);
	GiveGoods(dataManager, reward.vGoods, reasonInfo);
	// Timed rewards also have a status, which must follow. It is changed without a save of its
	// own, because the user data records the reward right after.
	if(FindRawTimedLevelRewardData(reward.id))
		ChangeTimedRewardStatus(reward.id, TimedRewardStatus::Collected, false);
	dataManager.userData().CollectReward(reward.id, false, true);
	if(BackEndReports *backEnd = dataManager.backEnd)
		backEnd->ProcessGift(parts.prefix, parts.parameter, reward.hardCoin, reward.softCoin, reward.vGoods);
	return true;
}

bool RewardManager::IsRewardCollected(std::string_view rewardId) const
{
	return dataManager.userData().IsRewardCollected(rewardId);
}

RewardManager::IdParts RewardManager::GetRewardPrefixAndParamater(const std::string &id)
{
	// For "chest12" the last character that is no digit is at 4, so the length is 5 and the number
	// "12". Without such a character npos + 1 wraps to 0, and the prefix is empty.
	const size_t length = id.find_last_not_of("0123456789") + 1;
	const std::string number = id.substr(length);
	if(id.empty() || (length == 1 && !number.empty()))
		return {};
	// An id without a number, such as "facebook_connect", is valid and has the parameter 0.
	return {id.substr(0, length), number.empty() ? 0 : ValueText::ParseOr<int>(number, id), true};
}

int RewardManager::levelRewardPopupHelperButtonShowCount() const
{
	return dataManager.userData().levelRewardPopupHelperButtonShowCount();
}

bool RewardManager::SetLevelRewardPopupHelperButtonShowCount(int count, bool save)
{
	return dataManager.userData().SetLevelRewardPopupHelperButtonShowCount(count, save);
}

void RewardManager::OnFacebookStatusChange()
{
	const BackEndReports *backEnd = dataManager.backEnd;
	if(!backEnd || !backEnd->IsFacebookLoggedIn())
		return;
	// This may run at each change of the login: CollectReward refuses an id that was collected
	// before, so the reward is paid once.
	if(const auto reward = GetReward(facebookConnectRewardsKey))
		CollectReward(*reward, "Facebook Connect");
}

bool RewardManager::FacebookFriendRewardUnlockedButNotCollected() const
{
	return !IsRewardCollected(facebookFriendsRewardsKey) &&
		   int(dataManager.userData().friendIdsForFriendReward().size()) >=
			   dataManager.gameSettings()->rewards.friendCountToUnlockFriendReward;
}

// Gathers friends over time: ids are added to the known ones and not taken away, so a friend who
// later leaves the list still counts. Once enough are known, nothing more is gathered. With 5
// needed and 3 known, two new friends complete the count, and the next update returns early.
void RewardManager::OnFriendListUpdated()
{
	std::vector<std::string> ids = dataManager.userData().friendIdsForFriendReward();
	const size_t known = ids.size();
	if(int(known) >= dataManager.gameSettings()->rewards.friendCountToUnlockFriendReward)
		return;
	// Checking against the growing list also drops a friend who is listed twice.
	for(const FriendProfile &profile : SocialManager::Instance().friendProfiles())
		if(!Utils::Contains(ids, profile.facebookId))
			ids.push_back(profile.facebookId);
	if(ids.size() == known)
		return;
	dataManager.userData().UpdateFriendIdsForFriendReward(ids, true);
	// Sent after the update, so that listeners read the new count.
	EventManager::FriendListForFriendRewardUpdated();
}
