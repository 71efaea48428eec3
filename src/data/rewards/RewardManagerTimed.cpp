// The part of RewardManager about the gifts of the map that must be reached in time.

#include "core/Utils.h"
#include "data/DataManager.h"
#include "data/rewards/RewardManager.h"
#include "services/BackEndReports.h"

const std::vector<TimedRewardStatusData> &RewardManager::timedRewardsStatus()
{
	// Must come first, or the list could still show a reward as running whose time is over.
	CheckExpiredTimedLevelRewards();
	return dataManager.userData().timedRewardsStatus();
}

const TimedRewardStatusData *RewardManager::GetTimedRewardStatus(std::string_view rewardId) const
{
	return dataManager.userData().GetTimedRewardStatus(rewardId);
}

void RewardManager::AddTimedRewardStatus(
	const std::string &rewardId, TimedRewardStatus status, int64_t startTime, bool save)
{
	dataManager.userData().AddTimedRewardStatus(rewardId, status, startTime, save);
	SendTimedRewardStatusToBackEnd(rewardId, status, startTime);
}

void RewardManager::ChangeTimedRewardStatus(const std::string &rewardId, TimedRewardStatus status, bool save)
{
	const TimedRewardStatusData *record = GetTimedRewardStatus(rewardId);
	// Keeps the start time of the record, so a change of status does not restart the clock;
	// without a record it is 0.
	ChangeTimedRewardStatus(rewardId, status, record ? record->startTime : 0, save);
}

void RewardManager::ChangeTimedRewardStatus(
	const std::string &rewardId, TimedRewardStatus status, int64_t startTime, bool save)
{
	dataManager.userData().ChangeTimedRewardStatus(rewardId, status, startTime, save);
	SendTimedRewardStatusToBackEnd(rewardId, status, startTime);
}

void RewardManager::SendTimedRewardStatusToBackEnd(
	const std::string &rewardId, TimedRewardStatus status, int64_t startTime) const
{
	const IdParts parts = GetRewardPrefixAndParamater(rewardId);
	BackEndReports::ProcessTimedGiftStatus(parts.prefix, parts.parameter, std::string(NameOf(status)), startTime);
}

bool RewardManager::IsTimedRewardAvailableForCollect(std::string_view rewardId) const
{
	const TimedRewardStatusData *record = GetTimedRewardStatus(rewardId);
	const bool isOver =
		record && (record->status == TimedRewardStatus::Expired || record->status == TimedRewardStatus::Collected);
	// A reward without a record counts as available here, even if it was never triggered. The
	// collected id is checked apart from the status, so either one is enough to rule the reward
	// out.
	return !IsRewardCollected(rewardId) && !isOver;
}

void RewardManager::CheckExpiredTimedLevelRewards()
{
	// With no timed rewards set, each record would look unknown below and be removed, and the
	// player's progress with it.
	if(timedLevelRewards.IsEmpty())
		return;
	const int64_t now = Utils::GetGMTInSeconds();
	bool isChanged = false;
	// Records go meanwhile.
	const std::vector<TimedRewardStatusData> records = dataManager.userData().timedRewardsStatus();
	for(const TimedRewardStatusData &record : records) {
		const TimedRewardData *reward = FindRawTimedLevelRewardData(record.id);
		// The time is over only after the last second: started at 1000 with a duration of 600, a
		// reward still runs at 1600 and expires at 1601. Only running ones expire this way; an
		// unlocked one has no time limit here.
		if(!reward)
			dataManager.userData().RemoveTimedLevelRewardStatus(record.id, false);
		else if(record.status == TimedRewardStatus::Running && record.startTime + reward->duration < now)
			ChangeTimedRewardStatus(record.id, TimedRewardStatus::Expired, false);
		else
			continue;
		isChanged = true;
	}
	// The changes above are made without saving, so that one save covers them all.
	if(isChanged)
		dataManager.userData().Save();
}

void RewardManager::UpdateTimedLevelRewards(
	const std::string &levelSetName, LevelMode levelMode, int lastFinishedLevel, int unlockedLevel, int totalLevelCount)
{
	const std::vector<TimedRewardData> *rewards = timedLevelRewards.Find(levelSetName);
	if(!rewards || unlockedLevel < 1 || lastFinishedLevel < 1)
		return;
	// Expiring comes before the update: a reward whose time ran out is then skipped below, and
	// reaching its level late does not unlock it.
	CheckExpiredTimedLevelRewards();
	bool isChanged = false;
	for(const TimedRewardData &reward : *rewards)
		if(reward.levelMode == levelMode && IsTimedRewardAvailableForCollect(reward.id))
			isChanged |= UpdateTimedReward(reward, lastFinishedLevel, unlockedLevel, totalLevelCount);
	if(isChanged)
		dataManager.userData().Save();
}

// Moves one reward on and tells whether anything changed. Take level 20 with trigger level 10:
// after level 10 is won it gets a record that has not started, or, if the player is already past
// 10, one that runs from now. When level 20 is the next to play it is unlocked, and from 21 on it
// expires.
bool RewardManager::UpdateTimedReward(
	const TimedRewardData &reward, int lastFinishedLevel, int unlockedLevel, int totalLevelCount)
{
	const TimedRewardStatusData *record = GetTimedRewardStatus(reward.id);
	if(reward.level > unlockedLevel) {
		// An existing record is left alone here, so a running reward keeps its start time however
		// often the map shows.
		if(record || reward.level > totalLevelCount || lastFinishedLevel < reward.triggerLevel)
			return false;
		// The map shows how it appears, and then starts it.
		if(lastFinishedLevel == reward.triggerLevel)
			AddTimedRewardStatus(reward.id, TimedRewardStatus::NotSetted, 0, false);
		else
			AddTimedRewardStatus(reward.id, TimedRewardStatus::Running, Utils::GetGMTInSeconds(), false);
		return true;
	}
	const TimedRewardStatus status =
		reward.level < unlockedLevel ? TimedRewardStatus::Expired : TimedRewardStatus::Unlocked;
	// A reward that was never triggered gets no record just because its level was reached or
	// passed.
	if(!record || record->status == status)
		return false;
	ChangeTimedRewardStatus(reward.id, status, false);
	return true;
}
