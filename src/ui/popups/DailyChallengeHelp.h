#pragma once

#include <string>

#include "core/GameTypes.h"

// How far it still is to the end of the daily challenge, for a player who is about to lose it.
std::string DailyChallengeHelp(LevelMode levelMode);
