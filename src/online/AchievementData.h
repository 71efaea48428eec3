#pragma once

#include <map>
#include <vector>

#include <pugixml.hpp>

#include "core/NameTable.h"
#include "level/LevelData.h"
#include "services/Achievement.h"

// How a stage ended, as far as it can be a deed.
struct StageFeat {
	const LevelStageData &stage;
	LevelMode levelMode = LevelMode::Casual;
	// The share of the board that is left.
	float remainingShape = 1.f;
	int remainingSlashes = 0;
	int slashes = 0;
	float playTime = 0.f;
	int ironEdgesLeft = 0;
	int bonusesThrown = 0;
	int bonusesUsed = 0;
	int boostersUsed = 0;
	int bossAttacks = 0;
	BonusType activeBonus = BonusType::None;
};

// How a won level was played.
struct LevelFeat {
	const LevelData &level;
	int slashes = 0;
	// Hits by the name of what was hit.
	const NameCounts &collidedObjects;
};

// One player's achievements, and the counts that lead to them. It knows which deeds earn which; whoever keeps it tells
// the game services of the new ones.
class AchievementData {
public:
	AchievementData() = default;
	explicit AchievementData(pugi::xml_node player);
	void SaveIntoNode(pugi::xml_node player) const;

	bool Has(Achievement achievement) const { return achievements.contains(achievement); }
	// An achievement is earned once.
	void ReportAchievement(Achievement achievement);
	// Those earned since the last call.
	std::vector<Achievement> TakeNew();
	// Those that the game services have not confirmed.
	std::vector<Achievement> Unsent() const;
	void AchievementReported(Achievement achievement) { achievements[achievement] = true; }

	void StageStarted();
	void LevelStageCompleted(const StageFeat &feat);
	void LevelStageFailed(const StageFeat &feat);
	void LevelCompleted(const LevelFeat &feat);
	void StarDestroyedByBonus(StarType type);
	void ShieldBonusUsed();
	// It hit the smoke boss.
	void DragonBreathUsed();

private:
	void BossBeaten(const StageFeat &feat);

	// Whether the game services have confirmed it.
	std::map<Achievement, bool> achievements;
	std::vector<Achievement> newOnes;

	std::map<BossType, int> bossBeatCount;
	int slashCount = 0;
	int dragonBreathSmoke = 0;

	// On the running stage
	int shieldBonusUseCount = 0;
	int destroyedSawStarCount = 0;
	int destroyedGhostStarCount = 0;
};
