#pragma once

#include <string>
#include <string_view>

#include "core/GameTypes.h"

// The names under which levels and level sets are filed: in saved games, statistics and leaderboards. The main set
// is "Main"; the daily challenge and each special event have sets of their own.
namespace Level {

inline const std::string mainLevelSetName = "Main";

// Whether a set may have this name: a legal XML name without "_", "Casual" and "Ninja", which the ids below need.
bool IsValidSetName(std::string_view name);

// "Ninja" for the main set, "Name_Ninja" for any other.
std::string GetLevelSetId(std::string_view levelSetName, LevelMode levelMode);
// The same with the level's number: "Ninja_12", "Name_Ninja_12".
std::string GetLevelId(std::string_view levelSetName, LevelMode levelMode, int level);

// A level id taken apart. A number that is none reads as 0.
struct Id {
	bool isValid = false;
	std::string levelSetName;
	LevelMode levelMode = LevelMode::Casual;
	int level = -1;
};
// Not valid for a text of fewer than two parts; throws FormatError when its mode is none.
Id GetLevel(std::string_view levelId);
// The set and mode of a level-set id; not valid when it names no mode.
Id GetLevelSetNameAndMode(std::string_view levelSetKey);

}
