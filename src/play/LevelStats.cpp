/*
 * Counts what the player does on each stage, partly by calls from outside and partly by events
 * that the constructor subscribes to. When a stage is failed or completed, or the level restarted,
 * AddToUnsent adds counts to unsent; SendStatistics logs that sum and empties it. ClearStage wipes
 * the counts of an attempt but leaves hits and completion, which a restart wipes too.
 */
#include "play/LevelStats.h"

#include <algorithm>

#include "core/EventManager.h"
#include "data/DataManager.h"
#include "data/InGameItemKeys.h"
#include "services/AnalyticsManager.h"

namespace {

template<class Counts>
void Add(Counts &sum, const Counts &counts)
{
	std::ranges::transform(sum, counts, sum.begin(), std::plus());
}

void Add(NameCounts &sum, const NameCounts &counts)
{
	// The two tables may hold different names, so counts are matched by name and not by place.
	for(const auto &[name, count] : counts)
		sum[name] += count;
}

void Send(const std::string &event, int count)
{
	// Counts of zero are left out, so analytics gets no event for them.
	if(count > 0)
		AnalyticsManager::LogEvent("Gameplay:" + event, float(count));
}

void Send(const std::string &event, const NameCounts &counts)
{
	for(const auto &[name, count] : counts)
		Send(event + name, count);
}

}

LevelStats::LevelStats(int stageCount) : stages(stageCount)
{
	// Without this starting count, the first change of energy would be compared with 0, and a loss
	// would be missed.
	if(const InGameItem *energy = DataManager::Instance()->userData().energyItem())
		energyCount = energy->count();

	const auto listen = [this](auto &event, auto handler) {
		subscriptions.push_back(event.Subscribe(std::move(handler)));
	};
	listen(EventManager::OnLevelStart, [this](auto &&...) { OnLevelStart(); });
	listen(EventManager::OnLevelRestarted, [this](auto &&...) { OnLevelRestarted(); });
	listen(EventManager::OnLevelCompleted, [this](auto &&...) {
		isTimerRunning = false;
		isLevelWon = true;
	});
	listen(EventManager::OnStageStart, [this](auto &, auto, int, int stage) { OnStageStart(stage); });
	listen(EventManager::OnStageFailed, [this](auto &, auto, int, int stage) { OnStageFailed(stage); });
	listen(EventManager::OnStageCompleted, [this](auto &, auto, int, int stage) {
		isTimerRunning = false;
		AddToUnsent(stages.at(stage));
	});
	listen(EventManager::OnInGameItemChanged, [this](const InGameItem *item) { OnInGameItemChanged(*item); });
	listen(EventManager::OnShieldCountChanged, [this](int count) { shieldCount = count; });
	listen(EventManager::OnPlayerCollided, [this] { OnPlayerCollided(); });
}

int LevelStats::GetMaxComboInLevel() const
{
	int combo = 0;
	for(const StageStats &stage : stages)
		combo = std::max(combo, stage.maxCombo);
	return combo;
}

int LevelStats::GetTotalSlashCountInLevel() const
{
	int slashes = 0;
	for(const StageStats &stage : stages)
		slashes += stage.slashes;
	return slashes;
}

void LevelStats::Update(float delta)
{
	if(!isTimerRunning)
		return;
	_stagePlayTime += delta;
	_levelCompleteTime += delta;
}

void LevelStats::ShapeSliced(int stage, int slices)
{
	// One slash that takes three pieces adds 1 to slashes and 3 to slices.
	++stages.at(stage).slashes;
	stages.at(stage).slices += slices;
}

void LevelStats::CollidedWithObject(const std::string &name)
{
	// The first table goes to analytics and is wiped with the attempt; the second lasts until the
	// level restarts.
	++collidedObjects[name];
	++_collidedObjectsInLevel[name];
}

void LevelStats::SendStatistics()
{
	Send("SlashCount", unsent.sum.slashes);
	Send("SliceCount", unsent.sum.slices);
	if(unsent.energyLost > 0)
		AnalyticsManager::LoseResource(AnalyticsManager::ResourceCurrency::Energy, unsent.energyLost,
			AnalyticsManager::ResourceItemType::Continuity, "LevelFail");
	Send("Slice:", unsent.slicedObjects);
	Send("Collide:", unsent.collidedObjects);
	for(const auto &[type, name] : EnumValues<BonusType>) {
		const std::string bonus = "Bonus:" + std::string(name);
		Send(bonus + ":Used", unsent.sum.bonusesUsed[type]);
		Send(bonus + ":Throw", unsent.sum.bonusesThrown[type]);
		Send(bonus + ":Missed", unsent.sum.bonusesMissed[type]);
	}
	for(const auto &[type, name] : EnumValues<BoosterType>)
		Send("Booster:" + std::string(name) + ":Used", unsent.sum.boostersUsed[type]);
	// Emptied once told, so that the next call doesn't send the same counts again.
	unsent = {};
}

void LevelStats::OnLevelStart()
{
	isTimerRunning = true;
	// A start after a failure goes on adding to the level's time; one after a win begins at zero.
	// Until then the winner's time can still be read.
	if(isLevelWon)
		_levelCompleteTime = 0.f;
	isLevelWon = false;
	saveMeCount = 0;
}

void LevelStats::OnStageStart(int stage)
{
	isTimerRunning = true;
	_stagePlayTime = 0.f;
	saveMeCount = 0;
	currentStage = stage;
}

void LevelStats::OnStageFailed(int stage)
{
	isTimerRunning = false;
	// Added before it is cleared, or the failed attempt would be lost to analytics. A restart
	// right after this adds only zeros.
	AddToUnsent(stages.at(stage));
	ClearStage(stages.at(stage));
}

void LevelStats::OnLevelRestarted()
{
	if(currentStage != -1)
		AddToUnsent(stages.at(currentStage));
	for(StageStats &stage : stages) {
		ClearStage(stage);
		// This drops hits and completion as well, which ClearStage keeps.
		stage = {};
	}
	_collidedObjectsInLevel.Clear();
	_totalLevelCoinRewards = 0;
}

void LevelStats::OnInGameItemChanged(const InGameItem &item)
{
	if(item.key() != InGameItemKeys::GetEnergyKey())
		return;
	// A change from 5 to 4 adds 1. One from 4 to 9 adds nothing, but the next change is then
	// measured against 9.
	unsent.energyLost += std::max(energyCount - item.count(), 0);
	energyCount = item.count();
}

void LevelStats::OnPlayerCollided()
{
	// A shield that took the hit is spent by now.
	if(shieldCount <= 0 && currentStage != -1)
		++stages.at(currentStage).hits;
}

void LevelStats::AddToUnsent(const StageStats &stage)
{
	unsent.sum.slashes += stage.slashes;
	unsent.sum.slices += stage.slices;
	Add(unsent.sum.boostersUsed, stage.boostersUsed);
	Add(unsent.sum.bonusesThrown, stage.bonusesThrown);
	Add(unsent.sum.bonusesUsed, stage.bonusesUsed);
	Add(unsent.sum.bonusesMissed, stage.bonusesMissed);
	Add(unsent.slicedObjects, slicedObjects);
	Add(unsent.collidedObjects, collidedObjects);
}

void LevelStats::ClearStage(StageStats &stage)
{
	stage = {.hits = stage.hits, .completion = stage.completion};
	// These tables and the boss attacks are shared by all stages, so they are emptied whichever
	// stage is cleared.
	slicedObjects.Clear();
	collidedObjects.Clear();
	bossAttacks = {};
}
