#pragma once

#include "level/LevelData.h"

// Plays a stage without a screen: the creatures drift and bounce as in the game, and a hasty player looks at them,
// thinks of a few slashes, and strikes a moment later. How often that is enough tells how hard the stage is.
namespace TrialPlayer {

struct Result {
	// The share of games that were won before the last sword broke.
	float wins = 0.f;
	// On average: swords broken, and what the winning run took.
	float lostSwords = 0.f;
	float slashes = 0.f;
	float seconds = 0.f;
};

// As in the game, a hit breaks a sword and begins the stage anew.
Result Play(const LevelStageData &stage, LevelMode levelMode, int games);

}
