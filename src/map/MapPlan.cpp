/*
 * Works out from the saved progress what the map shows on arrival, and leaves the showing to
 * others. Make first settles the current level, then the level to look at, then the roadblock,
 * chest and popup that follow from it, and adds the gifts last. The roadblock and chest helpers
 * only read the data, while the gift step also has the reward manager bring its timed rewards up
 * to date.
 */
#include "map/MapPlan.h"

#include <algorithm>

#include "core/Config.h"
#include "core/Localization.h"
#include "data/DataManager.h"
#include "data/rewards/RewardManager.h"
#include "level/Roadblock.h"

namespace {

// The roadblock that was opened by stars, if its opening was not shown yet.
std::string NewUnlockedRoadblockId(const DataManager &data, const std::string &set, LevelMode mode)
{
	const std::string id = data.userData().LastUnlockedRoadblockId(set, mode);
	const int needed = RoadblockData::GetNeededLevelStarCount(data.GetRoadblockData(set), mode, id);
	// An id whose stars don't suffice, one opened in another way, gives an empty text.
	return data.GetLevelStarCount(set, mode) >= needed ? id : "";
}

void PlanGifts(MapPlan &plan, DataManager &data, const std::string &set, LevelMode mode, int levelCount)
{
	RewardManager &rewards = data.rewardManager();
	// This must come before the loop, which reads the statuses that it brings up to date.
	rewards.UpdateTimedLevelRewards(
		set, mode, data.userData().LastFinishedLevel(set, mode), data.GetCurrentLevel(set, mode), levelCount);
	for(const TimedRewardStatusData &gift : rewards.timedRewardsStatus()) {
		const TimedRewardData *reward = rewards.FindRawTimedLevelRewardData(set, gift.id);
		if(!reward || reward->levelMode != mode)
			continue;
		// There is one place for each kind, so of several gifts with the same status the last one
		// stays.
		if(gift.status == TimedRewardStatus::NotSetted)
			plan.newGift = gift.id;
		else if(gift.status == TimedRewardStatus::Unlocked)
			plan.openedGift = gift.id;
	}
}

}

MapPlan MapPlan::Make(DataManager &data, const std::string &levelSetName, LevelMode levelMode, int levelToShow,
	bool allowPopup, int levelCount)
{
	// With 40 levels on the map and 41 as the next one, this gives 40. If 40 is also the last
	// finished level, nothing counts as new below.
	const int currentLevel = std::min(data.GetCurrentLevel(levelSetName, levelMode), levelCount);
	const int lastFinishedLevel = data.userData().LastFinishedLevel(levelSetName, levelMode);
	const bool isCurrentBlocked = IsLevelBlockedByRoadblock(data, levelSetName, levelMode, currentLevel);
	const bool isCurrentNew = data.userData().IsCurrentLevelJustUnlocked(levelSetName, levelMode) &&
							  lastFinishedLevel != currentLevel && !isCurrentBlocked;

	MapPlan plan;
	// A level that has just opened goes before the one asked for. Otherwise, on a map of 40
	// levels, a request for 55 shows 40 and a request for 0 shows the current one.
	plan.shownLevel = levelToShow >= 1 && !isCurrentNew ? std::min(levelToShow, levelCount) : currentLevel;
	plan.isLevelBlocked = IsLevelBlockedByRoadblock(data, levelSetName, levelMode, plan.shownLevel);
	plan.openedRoadblock = NewUnlockedRoadblockId(data, levelSetName, levelMode);
	plan.shownRoadblock = !plan.openedRoadblock.empty() ? plan.openedRoadblock
						  : plan.isLevelBlocked         ? BlockingRoadblockId(plan.shownLevel)
														: "";
	plan.isLevelNew = isCurrentNew;
	// The chest opens only if a reward is found for it and it isn't the last one already unlocked.
	if(data.rewardManager().FindRawLevelRewardData(ChestId(data, levelSetName, levelMode, lastFinishedLevel)) &&
		!data.userData().IsLastUnlockedChest(levelSetName, levelMode, lastFinishedLevel))
		plan.openedChest = lastFinishedLevel;
	// This needs openedChest to be settled, as a chest that opens keeps the popup away.
	plan.endsWithPopup = allowPopup && !plan.openedChest && (plan.isLevelBlocked || isCurrentNew);
	PlanGifts(plan, data, levelSetName, levelMode, levelCount);
	return plan;
}

std::string MapPlan::BlockingRoadblockId(int level)
{
	// The search starts one below the level, so a roadblock found for level 20 blocks 21 but not
	// 20 itself. Level 1 has nothing before it.
	for(int before = level - 1; before > 0; --before)
		if(const std::string_view id = Roadblock::GetRoadblockId(before); !id.empty())
			return std::string(id);
	return {};
}

bool MapPlan::IsLevelBlockedByRoadblock(
	const DataManager &data, const std::string &levelSetName, LevelMode levelMode, int level)
{
	const std::string id = BlockingRoadblockId(level);
	return !Config::ALL_LEVELS_IS_UNLOCKED && !id.empty() && !data.GetRoadblockData(levelSetName).empty() &&
		   !data.userData().IsRoadblockUnlocked(levelMode, id);
}

std::string MapPlan::ChestId(const DataManager &data, const std::string &levelSetName, LevelMode levelMode, int level)
{
	const std::string mode(NameOf(levelMode));
	const SpecialEventData *event = data.GetSpecialEvent(levelSetName);
	if(!event)
		return "chest_" + mode + "_" + std::to_string(level);
	// It names its chests itself: {0} stands for the level, {1} for the mode.
	for(const SpecialEventData::MapPoint &point : event->GetMapPoints())
		if(point.type == MapPointType::Chest && point.level == level)
			return Localization::Get(point.id, level, mode);
	return {};
}
