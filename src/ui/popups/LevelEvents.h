#pragma once

#include <string>

#include "core/GameTypes.h"

// Note what the player did in a popup about a level of the main set, such as
// "UI:LevelStart:Casual_Level0012:Play:ByUser".
void LogLevelEvent(const std::string &popup, const std::string &levelSetName, LevelMode levelMode, int level,
	const std::string &event);
// The same for boosters that are chosen before a level of any set: "UI:PreBooster:Main_Casual:Level0012:Play".
void LogBoosterEvent(const std::string &popup, const std::string &levelSetName, LevelMode levelMode, int level,
	const std::string &event);
