#pragma once

#include <vector>

#include <pugixml.hpp>

#include "data/TutorialData.h"
#include "data/rewards/RewardData.h"
#include "level/LevelData.h"
#include "level/Roadblock.h"
#include "level/SpecialEventData.h"

// Everything in a file of levels. The elements are found by their names, wherever they stand.
struct LevelContent {
	LevelContent() = default;
	// At most so many levels are read. Throws FormatError for a value that does not fit, and for a file without levels.
	LevelContent(pugi::xml_document &document, size_t mostLevels);
	// From elements that were found already.
	LevelContent(const SpecialEventData::Assets &assets, size_t mostLevels);

	int version = 0;
	std::vector<LevelData> levels;
	std::vector<TutorialData> tutorials;
	std::vector<RoadblockData> roadblocks;
	std::vector<RewardData> levelRewards;
	std::vector<TimedRewardData> timedLevelRewards;
};
