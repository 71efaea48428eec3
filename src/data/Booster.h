#pragma once

#include <string>
#include <vector>

#include "core/GameTypes.h"
#include "level/LevelData.h"

// How much each booster does, as the in-game items tell it.
struct BoosterSettings {
	int extraSlashCount = 3;
	// A share of the board.
	float extraBambooPercent = .05f;
	// Seconds that a dragon's breath keeps fires out.
	float dragonBreathObstacleFireBreakTime = 0.f;

	// The offers of help within a level. The player has so many swords after buying some, and then either goes on where
	// he was or begins the stage anew. A first offer can be free until it was dismissed so many times.
	int extraSwordCount = 5;
	bool extraSwordAllowsResumeLevel = false;
	bool extraSwordFistTimeIsFree = false;
	int extraSwordFreeOfferDismissCount = 0;
	bool saveMeFistTimeIsFree = false;
	int saveMeFreeOfferDismissCount = 0;
};

// What the game knows of boosters beside how many the player has: their names, their strength, and where they help.
namespace Booster {

BoosterSettings Settings();

// With the numbers that belong to it ("+3 Slashes"), or short. Empty for a type without a name.
std::string GetLocalizedName(BoosterType type, bool shortName = false);
std::string GetLocalizedPluralName(BoosterType type);
// What it does.
std::string GetLocalizedInfo(BoosterType type);

// What stands in the bar below the board.
struct OnBar {
	std::vector<BoosterType> boosters;
	// One of them that the player has reached only now. One a stage at most.
	BoosterType nowUnlocked = BoosterType::None;
};
OnBar GetBoosters(int level, const LevelStageData &stage);
// The one that helps only where something burns or smokes.
BoosterType GetSpecialBooster(const LevelStageData &stage);
// Those that help from the start of a level.
std::vector<BoosterType> GetPreBoosters(LevelMode levelMode, const LevelData &level);

}
