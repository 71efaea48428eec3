#pragma once

#include <array>
#include <numeric>
#include <vector>

#include "core/GameTypes.h"
#include "core/NameTable.h"
#include "engine/base/Event.h"

class InGameItem;

// How many there were of each value of an enumeration whose numbers have no gaps.
template<class Type>
struct TypeCounts : std::array<int, EnumValues<Type>.size()> {
	int &operator[](Type type) { return this->at(size_t(type)); }
	int operator[](Type type) const { return this->at(size_t(type)); }
	int Total() const { return std::accumulate(this->begin(), this->end(), 0); }
};

// What happened on one stage since it last began.
struct StageStats {
	// Pieces that came off, and slashes that took any.
	int slices = 0;
	int slashes = 0;
	int maxCombo = 0;
	TypeCounts<BoosterType> boostersUsed{};
	TypeCounts<BonusType> bonusesThrown{};
	TypeCounts<BonusType> bonusesUsed{};
	TypeCounts<BonusType> bonusesMissed{};

	// Hits that no shield took, since the level began.
	int hits = 0;
	// How the stage was when it was won.
	struct Completion {
		int remainingSlashCount = 0;
		float remainingShapePercentage = 1.f;
		BonusType activeBonus = BonusType::None;
		BoosterType activeBooster = BoosterType::None;
	} completion;
};

// Keeps count of what the player does in one level, for achievements, offers of help and the level's result. It follows
// the level by its events.
class LevelStats {
public:
	explicit LevelStats(int stageCount);
	LevelStats(const LevelStats &) = delete;
	LevelStats &operator=(const LevelStats &) = delete;

	const StageStats &Stage(int stage) const { return stages.at(stage); }
	int GetMaxComboInLevel() const;
	int GetTotalSlashCountInLevel() const;
	// Since the stage last began.
	int GetBossAttackCount(BossType type) const { return bossAttacks[type]; }
	// Hits by the name of what was hit, since the level began.
	const NameCounts &collidedObjectsInLevel() const { return _collidedObjectsInLevel; }
	// Seconds of play: of the running stage, and of the level until it is won, restarts included.
	float stagePlayTime() const { return _stagePlayTime; }
	float levelCompleteTime() const { return _levelCompleteTime; }
	// Soft coins that the level paid.
	int totalLevelCoinRewards() const { return _totalLevelCoinRewards; }
	int saveMeAppearCountBeforeLevelFailOrComplete() const { return saveMeCount; }

	// Called each frame of play.
	void Update(float delta);

	void ShapeSliced(int stage, int slices);
	void ObjectSliced(const std::string &name, int count = 1) { slicedObjects[name] += count; }
	void CollidedWithObject(const std::string &name);
	void SetMaxCombo(int stage, int combo) { stages.at(stage).maxCombo = combo; }
	void BonusThrowed(int stage, BonusType type) { ++stages.at(stage).bonusesThrown[type]; }
	void BonusUsed(int stage, BonusType type) { ++stages.at(stage).bonusesUsed[type]; }
	void BonusMissed(int stage, BonusType type) { ++stages.at(stage).bonusesMissed[type]; }
	void BoosterUsed(int stage, BoosterType type) { ++stages.at(stage).boostersUsed[type]; }
	void BossAttacked(BossType type) { ++bossAttacks[type]; }
	void StageComplete(int stage, const StageStats::Completion &completion)
	{
		stages.at(stage).completion = completion;
	}
	void LevelComplete(int totalCoinRewards) { _totalLevelCoinRewards = totalCoinRewards; }
	void SaveMePopupOpened() { ++saveMeCount; }

	// Tell analytics what was not told yet.
	void SendStatistics();

private:
	void OnStageStart(int stage);
	void OnStageFailed(int stage);
	void OnLevelStart();
	void OnLevelRestarted();
	void OnInGameItemChanged(const InGameItem &item);
	void OnPlayerCollided();
	void AddToUnsent(const StageStats &stage);
	void ClearStage(StageStats &stage);

	std::vector<StageStats> stages;
	int currentStage = -1;
	NameCounts slicedObjects;
	// Since the stage last began.
	NameCounts collidedObjects;
	NameCounts _collidedObjectsInLevel;
	TypeCounts<BossType> bossAttacks{};
	float _stagePlayTime = 0.f;
	float _levelCompleteTime = 0.f;
	bool isTimerRunning = false;
	bool isLevelWon = false;
	int _totalLevelCoinRewards = 0;
	int saveMeCount = 0;
	int energyCount = 0;
	int shieldCount = 0;

	// What analytics has not been told yet.
	struct {
		StageStats sum;
		int energyLost = 0;
		NameCounts slicedObjects;
		NameCounts collidedObjects;
	} unsent;

	std::vector<Subscription> subscriptions;
};
