#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/NameTable.h"
#include "data/rewards/RewardData.h"
#include "data/rewards/TimedRewardStatusData.h"
#include "engine/base/Event.h"

class DataManager;
class InGameItem;

// Knows all rewards of the game and gives each to the player once: those of the settings, the chests and the timed
// gifts of the map.
class RewardManager {
public:
	inline static const std::string facebookConnectRewardsKey = "facebook_connect";
	inline static const std::string facebookFriendsRewardsKey = "facebook_friends";

	explicit RewardManager(DataManager &dataManager);

	// Replace the rewards of a level set. Without new ones, the old ones stay.
	void SetLevelRewards(const std::string &levelSetName, std::vector<RewardData> rewards);
	void SetTimedLevelRewards(const std::string &levelSetName, std::vector<TimedRewardData> rewards);
	// Forget those of a level set.
	void RemoveLevelRewards(std::string_view levelSetName) { levelRewards.Remove(levelSetName); }
	void RemoveTimedLevelRewards(std::string_view levelSetName) { timedLevelRewards.Remove(levelSetName); }

	// What the player would get: a random good is drawn now. None for an unknown id, and when nothing is left to give.
	std::optional<RewardData> GetReward(std::string_view rewardId) const;
	std::optional<RewardData> GetLevelReward(std::string_view rewardId) const;
	std::optional<RewardData> GetTimedLevelReward(std::string_view rewardId) const;
	// The rewards as they are defined; none for an unknown id.
	const RewardData *FindRawRewardData(std::string_view rewardId) const;
	const RewardData *FindRawLevelRewardData(std::string_view rewardId) const;
	const TimedRewardData *FindRawTimedLevelRewardData(std::string_view rewardId) const;
	const TimedRewardData *FindRawTimedLevelRewardData(std::string_view levelSetName, std::string_view rewardId) const;

	// Give it, and save. False when the player has had it. The reason is for analytics.
	bool CollectReward(const RewardData &reward, const std::string &reasonInfo);
	bool IsRewardCollected(std::string_view rewardId) const;
	// Add the items, as far as there is room. The reason is for analytics.
	static void GiveGoods(DataManager &dataManager, const NameCounts &vGoods, const std::string &reasonInfo);
	static void GiveCoins(DataManager &dataManager, int hardCoin, int softCoin, const std::string &reasonInfo);

	// An id taken apart: "chest12" is "chest" and 12.
	struct IdParts {
		// Empty, too, for an id that cannot be collected: one character and a number.
		std::string prefix;
		int parameter = 0;
		bool isValid = false;
	};
	static IdParts GetRewardPrefixAndParamater(const std::string &id);

	int levelRewardPopupHelperButtonShowCount() const;
	bool SetLevelRewardPopupHelperButtonShowCount(int count, bool save);
	bool FacebookFriendRewardUnlockedButNotCollected() const;

	// The player's progress with timed rewards, brought up to date.
	const std::vector<TimedRewardStatusData> &timedRewardsStatus();
	const TimedRewardStatusData *GetTimedRewardStatus(std::string_view rewardId) const;
	void AddTimedRewardStatus(const std::string &rewardId, TimedRewardStatus status, int64_t startTime, bool save);
	void ChangeTimedRewardStatus(const std::string &rewardId, TimedRewardStatus status, bool save);
	void ChangeTimedRewardStatus(const std::string &rewardId, TimedRewardStatus status, int64_t startTime, bool save);
	bool IsTimedRewardAvailableForCollect(std::string_view rewardId) const;
	// Let those whose time is over expire.
	void CheckExpiredTimedLevelRewards();
	// Called when the map shows: start, unlock and expire the rewards by where the player is. unlockedLevel is the one
	// to play next.
	void UpdateTimedLevelRewards(const std::string &levelSetName, LevelMode levelMode, int lastFinishedLevel,
		int unlockedLevel, int totalLevelCount);

private:
	std::optional<RewardData> Resolve(const RewardData *raw) const;
	NameCounts ResolveGoods(const RewardData &raw) const;
	std::string DrawGood(const std::vector<std::string> &candidates) const;
	int WeightOf(const std::string &key) const;
	bool UpdateTimedReward(
		const TimedRewardData &reward, int lastFinishedLevel, int unlockedLevel, int totalLevelCount);
	void SendTimedRewardStatusToBackEnd(const std::string &rewardId, TimedRewardStatus status, int64_t startTime) const;
	void OnFriendListUpdated();
	void OnFacebookStatusChange();

	DataManager &dataManager;
	// By level set.
	NameTable<std::vector<RewardData>> levelRewards;
	NameTable<std::vector<TimedRewardData>> timedLevelRewards;
	Subscription friendsUpdated;
	Subscription loginChanged;
};
