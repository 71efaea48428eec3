/*
 * Ties roadblock ids to levels through one fixed table, searched from the front in either
 * direction. A mode prefix is put before an id for filing and taken off again. How many stars open
 * a roadblock comes from separate records, which share nothing with the table but the id.
 */
#include "level/Roadblock.h"

#include "level/LevelXml.h"

namespace Roadblock {

namespace {

struct Place {
	std::string_view id;
	int level;
};

constexpr Place UNLOCK_LEVELS[] = {
	{"R1", 25},
	{"R2", 50},
	{"R3", 75},
	{"R4", 100},
	{"R5", 130},
	{"R6", 160},
	{"R7", 190},
	{"R8", 220},
	{"R9", 250},
	{"R10", 280},
	{"R11", 310},
	{"R12", 340},
	{"R13", 370},
	{"R14", 400},
};

}

std::string_view GetRoadblockId(int level)
{
	for(const Place &place : UNLOCK_LEVELS)
		if(place.level == level)
			return place.id;
	return {};
}

int GetRoadblockLevel(std::string_view roadblockId)
{
	for(const Place &place : UNLOCK_LEVELS)
		if(place.id == roadblockId)
			return place.level;
	return 0;
}

// A roadblock behind the level itself does not count yet: level 50 gives 1, for R1, and level 51
// gives 2.
int NeededRoadblockPass(int level)
{
	int count = 0;
	for(const Place &place : UNLOCK_LEVELS)
		count += place.level < level;
	return count;
}

std::string_view GetRoadblockPrefix(LevelMode levelMode)
{
	return levelMode == LevelMode::Casual ? "C_" : "N_";
}

std::string GetRoadblockIdWithPrefix(LevelMode levelMode, std::string_view roadblockId)
{
	return std::string(GetRoadblockPrefix(levelMode)) + std::string(roadblockId);
}

std::string GetRoadblockIdAndLevelMode(std::string_view roadblockIdWithPrefix, LevelMode &levelMode)
{
	levelMode =
		roadblockIdWithPrefix.starts_with(GetRoadblockPrefix(LevelMode::Casual)) ? LevelMode::Casual : LevelMode::Ninja;
	// The first two characters go, whatever they are. The min keeps substr from throwing on a
	// shorter text, which gives an empty id.
	return std::string(roadblockIdWithPrefix.substr(std::min<size_t>(2, roadblockIdWithPrefix.size())));
}

}

// A count that is no number becomes 0, so it does not stop the reading of the record.
static int ReadCount(pugi::xml_attribute attribute)
{
	try {
		return Utils::ParseInt(attribute.value());
	} catch(const FormatError &) {
		return 0;
	}
}

RoadblockData::RoadblockData(pugi::xml_node element)
	: id(element.attribute("id").value()), casualStarCount(ReadCount(element.attribute("casualStar"))),
	  ninjaStarCount(ReadCount(element.attribute("ninjaStar")))
{
}

int RoadblockData::GetNeededLevelStarCount(
	const std::vector<RoadblockData> &roadblocks, LevelMode levelMode, std::string_view roadblockId)
{
	for(const RoadblockData &roadblock : roadblocks)
		if(roadblock.id == roadblockId)
			return levelMode == LevelMode::Ninja ? roadblock.ninjaStarCount : roadblock.casualStarCount;
	return 0;
}
