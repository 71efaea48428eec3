// How DataManager records the player's way through the levels, and what that unlocks.

#include <algorithm>
#include <limits>

#include "core/EventManager.h"
#include "data/DataManager.h"
#include "data/InGameItemKeys.h"
#include "data/Tutorial.h"
#include "data/rewards/DailyChallengeManager.h"
#include "level/Level.h"
#include "level/Roadblock.h"
#include "services/AnalyticsManager.h"
#include "services/BackEndReports.h"

namespace {

// The number of friends' passes that opens a roadblock without the stars it needs.
constexpr size_t PASSES_TO_OPEN = 3;

}

// The current level is the one after the last finished, held to the size of the set. In a set of
// 20, finishing 7 gives 8 and finishing 20 still gives 20. A set that is not loaded has no levels,
// so the result is 0 at most.
int DataManager::GetCurrentLevel(const std::string &levelSetName, LevelMode levelMode) const
{
	return std::min(userData().LastFinishedLevel(levelSetName, levelMode) + 1, GetTotalLevelCount(levelSetName));
}

int DataManager::highestLastFinishedLevelInAllModes(const std::string &levelSetName) const
{
	return std::max(userData().LastFinishedLevel(levelSetName, LevelMode::Casual),
		userData().LastFinishedLevel(levelSetName, LevelMode::Ninja));
}

int DataManager::HighestCurrentLevelInAllModes(const std::string &levelSetName) const
{
	return std::max(GetCurrentLevel(levelSetName, LevelMode::Casual), GetCurrentLevel(levelSetName, LevelMode::Ninja));
}

bool DataManager::IsLevelFinished(const std::string &levelSetName, LevelMode levelMode, int level) const
{
	// One number stands for all progress in a mode, so finishing level 7 makes levels 1 to 6 count
	// as finished too.
	return userData().LastFinishedLevel(levelSetName, levelMode) >= level;
}

int DataManager::GetLevelStarCount(const std::string &levelSetName, LevelMode levelMode) const
{
	int64_t stars = 0;
	for(const LevelProgressData &level : userData().LevelProgress(levelSetName, levelMode))
		stars += level.stars;
	return int(std::clamp<int64_t>(stars, 0, std::numeric_limits<int>::max()));
}

// Takes the better mode and not the sum: 40 stars in Casual and 25 in Ninja give 40.
int DataManager::GetBigestLevelStarCountInSet(const std::string &levelSetName) const
{
	return std::max(
		GetLevelStarCount(levelSetName, LevelMode::Casual), GetLevelStarCount(levelSetName, LevelMode::Ninja));
}

bool DataManager::IsLevelModeAvailable(const std::string &levelSetName, LevelMode levelMode) const
{
	// Stars of the main set decide for special events as well, so playing an event does not count
	// towards opening it.
	const int stars = GetBigestLevelStarCountInSet(Level::mainLevelSetName);
	// In the main set, Casual is open from the start. Another mode needs either enough stars or an
	// unlock already stored for the user, which holds even if the required number of stars is
	// raised later.
	if(levelSetName == Level::mainLevelSetName)
		return levelMode == LevelMode::Casual || stars >= settings->basic.ninjaModeReqLevelStars ||
			   userData().IsLevelSetUnlocked(levelSetName, levelMode);
	const SpecialEventData *event = GetSpecialEvent(levelSetName);
	return event && stars >= event->GetRequiredLevelStars();
}

void DataManager::ClearCurrentLevelJustUnlockFlag(const std::string &levelSetName, LevelMode levelMode)
{
	userData().SetIsCurrentLevelJustUnlocked(levelSetName, levelMode, false, true);
}

void DataManager::LevelComplete(
	const std::string &levelSetName, LevelMode levelMode, int level, int score, int stars, int softRewards)
{
	const bool isDaily = levelSetName == DailyChallenge::generalSetName;
	// This must be asked before anything else is recorded, as it tells a first finish from a
	// replay. The steps up to the save are told not to save, so the whole result is written once.
	const bool isNew = SetLastFinishedLevel(levelSetName, levelMode, level, false);
	if(!isDaily)
		userData().SetLevelsProgress(levelSetName, levelMode, level, score, stars, false);
	if(levelSetName == Level::mainLevelSetName)
		UnlockPreboosters(level, false);
	// Roadblocks are checked after the progress is stored, because the star count is summed from
	// that progress. Done earlier, it would miss the stars just won.
	UpdateRoadblocks(levelSetName, levelMode, false);
	AddSoftCoin(softRewards, false);
	userData().Save();
	if(isDaily)
		return;

	// A replay is reported to the back end with -1 fails, which sets it apart from a first finish
	// without any fail.
	const int fails = isNew ? userData().FailCountBeforeFinishLevel(levelSetName, levelMode, level) : -1;
	if(isNew)
		AnalyticsManager::LevelFailCountBeforeComplete(levelSetName, levelMode, level, fails);
	if(backEnd)
		backEnd->LevelComplete(levelSetName, levelMode, level, stars, score, softRewards, fails);
}

bool DataManager::SetLastFinishedLevel(const std::string &levelSetName, LevelMode levelMode, int level, bool save)
{
	// A level at or below the last finished one is refused, so progress cannot move backwards. The
	// true result is what LevelComplete takes as a first finish.
	if(level <= 0 || levelSetName.empty() || IsLevelFinished(levelSetName, levelMode, level))
		return false;
	userData().SetLastFinishedLevel(levelSetName, levelMode, level, false);
	userData().SetIsCurrentLevelJustUnlocked(levelSetName, levelMode, true, false);
	if(save)
		userData().Save();
	return true;
}

void DataManager::LevelFail(const std::string &levelSetName, LevelMode levelMode, int level)
{
	// Fails are counted until the level is first finished; later ones add to the session count
	// alone. The new count is not saved here, so it waits for the next save of the user data.
	if(!IsLevelFinished(levelSetName, levelMode, level)) {
		const int fails = userData().FailCountBeforeFinishLevel(levelSetName, levelMode, level) + 1;
		userData().SetFailCountBeforeFinishLevel(levelSetName, levelMode, level, fails, false);
		BackEndReports::LevelFailed(levelSetName, levelMode, level, fails);
	}
	++_levelFailCountInThisSession;
}

void DataManager::UnlockPreboosters(int lastFinishedLevel, bool save)
{
	// The comparison is not for equality, so a player who is past several unlock levels gets all
	// that are still due. Finishing level 12 unlocks what is listed at 5 as well as at 12, and the
	// second test keeps a repeat from being reported.
	for(const auto &[type, level] : settings->preBoosterUnlockLevels)
		if(lastFinishedLevel >= level && !userData().IsPreBoosterUnlocked(type))
			PreBoosterUnlocked(type, save);
}

bool DataManager::UpdateRoadblocks(const std::string &levelSetName, LevelMode levelMode, bool save)
{
	const int stars = GetLevelStarCount(levelSetName, levelMode);
	const std::vector<RoadblockData> &all = GetRoadblockData(levelSetName);
	std::string last;
	// One finish can open several roadblocks, and the last of them in list order is stored as the
	// last unlocked. RoadblockUnlocked must stay at the end of the condition, since it changes
	// user data and may run only once the star test has passed.
	for(const RoadblockData &roadblock : all)
		if(!userData().IsRoadblockUnlocked(levelMode, roadblock.id) &&
			stars >= RoadblockData::GetNeededLevelStarCount(all, levelMode, roadblock.id) &&
			RoadblockUnlocked(levelMode, roadblock.id, "LEVEL_STARS", false))
			last = roadblock.id;
	// Sets other than the main one have no roadblocks, so they end here without a save.
	if(last.empty())
		return false;
	userData().SetLastUnlockedRoadblock(levelSetName, levelMode, last, save);
	return true;
}

bool DataManager::RoadblockUnlocked(
	LevelMode levelMode, const std::string &roadblockId, const std::string &unlockReason, bool save)
{
	const bool isNew = userData().RoadblockUnlocked(levelMode, roadblockId, save);
	// The report goes out for a first unlock alone, so opening by stars after opening by passes is
	// not reported twice.
	if(isNew)
		BackEndReports::RoadBlockUnlocked(Roadblock::GetRoadblockIdWithPrefix(levelMode, roadblockId), unlockReason);
	return isNew;
}

bool DataManager::IsRoadblockPassFull(std::string_view roadblockId, LevelMode levelMode) const
{
	return userData().GetRoadblockFriendPasses(levelMode, roadblockId).size() == PASSES_TO_OPEN;
}

void DataManager::RoadblockPassReceivedFromFriend(
	const std::string &roadblockIdWithPrefix, const std::string &friendFacebookId)
{
	LevelMode mode;
	const std::string id = Roadblock::GetRoadblockIdAndLevelMode(roadblockIdWithPrefix, mode);
	// A pass that the user data does not accept ends here, with no unlock, save or event.
	if(!userData().RoadblockPassReceivedFromFriend(mode, id, friendFacebookId, false))
		return;
	// The new pass must be stored before this test, so that the third one opens the roadblock at
	// once.
	if(IsRoadblockPassFull(id, mode))
		RoadblockUnlocked(mode, id, "PASS", false);
	userData().Save();
	EventManager::RoadblockFriendPassReceived(mode, id);
}

void DataManager::BoosterUnlocked(BoosterType type, bool save)
{
	userData().BoosterUnlocked(type, save);
	// The report needs the start amount from the item's settings, so a booster without a known
	// item is unlocked without being reported.
	if(const InGameItem *item = GetInGameItem(InGameItemKeys::GetBoosterKey(type)))
		BackEndReports::BoosterUnlocked(std::string(NameOf(type)), item->settings()->firstStartAmount);
}

void DataManager::PreBoosterUnlocked(BoosterType type, bool save)
{
	userData().PreBoosterUnlocked(type, save);
	// A pre-booster shares its item key with the booster of the same type; the prefix is what
	// tells the two apart in the report.
	if(const InGameItem *item = GetInGameItem(InGameItemKeys::GetBoosterKey(type)))
		BackEndReports::BoosterUnlocked(
			UserData::preBossterPrefix + std::string(NameOf(type)), item->settings()->firstStartAmount);
}

void DataManager::BonusUnlocked(BonusType type, bool save)
{
	const bool isNew = userData().BonusUnlocked(type, false);
	// The touch tutorial is shown afresh for the first few bonuses. If the setting is 3, a new
	// bonus that brings the total to 3 resets it, and one that brings it to 4 does not.
	if(isNew &&
		int(userData().unlockedBonuses().size()) <= settings->powerUp.bonusTutorialMaxRestartCountForNewUnlockedBonus)
		userData().ResetTutorial(Tutorial::TUTORIAL_BONUS_TOUCH, false);
	if(save)
		userData().Save();
	BackEndReports::BonusesUnlocked(std::string(NameOf(type)));
}
