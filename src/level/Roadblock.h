#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/GameTypes.h"

namespace pugi {
class xml_node;
}

// The barriers of the main map. Each stands behind a level and holds back all that follow until it is opened.
namespace Roadblock {

// The roadblock that stands right behind that level; empty for none.
std::string_view GetRoadblockId(int level);
// The last level before the roadblock; 0 for an id that there is not.
int GetRoadblockLevel(std::string_view roadblockId);
// How many roadblocks stand before that level.
int NeededRoadblockPass(int level);

// Opened roadblocks are filed by mode: "C_R3", "N_R3".
std::string_view GetRoadblockPrefix(LevelMode levelMode);
std::string GetRoadblockIdWithPrefix(LevelMode levelMode, std::string_view roadblockId);
// The id taken apart. Anything that does not start with the Casual prefix is for the Ninja mode.
std::string GetRoadblockIdAndLevelMode(std::string_view roadblockIdWithPrefix, LevelMode &levelMode);

}

// How many stars open a roadblock.
struct RoadblockData {
	RoadblockData() = default;
	explicit RoadblockData(pugi::xml_node element);

	std::string id;
	int casualStarCount = 0;
	int ninjaStarCount = 0;

	// The stars that open the roadblock with that id in that mode; 0 when the list does not hold it.
	static int GetNeededLevelStarCount(
		const std::vector<RoadblockData> &roadblocks, LevelMode levelMode, std::string_view roadblockId);
};
