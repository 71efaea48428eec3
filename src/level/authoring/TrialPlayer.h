#pragma once

#include <span>

#include "level/LevelData.h"

// Plays stages without a screen: the creatures drift and bounce as in the game, and a hasty player looks at them,
// thinks of a few slashes, and strikes a moment later. How often that is enough tells how hard a level is.
namespace TrialPlayer {

struct Result {
	// The share of games that were won before the last sword broke.
	float wins = 0.f;
	// On average: swords broken, and what the winning run took.
	float lostSwords = 0.f;
	float slashes = 0.f;
	float seconds = 0.f;
};

// Play the stages one after another. As in the game, a hit breaks one of the level's swords and begins the stage anew.
Result Play(std::span<const LevelStageData> stages, LevelMode levelMode, int games);

}
