#pragma once

#include <string>

#include "core/GameTypes.h"

// Note what the player did in a popup about a level of the main set, such as
// "UI:LevelStart:Casual_Level0012:Play:ByUser".
void LogLevelEvent(const std::string &popup, const std::string &levelSetName, LevelMode levelMode, int level,
	const std::string &event);
