/*
 * Builds the lists of levels, rewards and roadblocks from XML elements, either found by name in a
 * whole document or handed over by a special event. Both ways go through ReadAll, which turns
 * elements into records and says which one failed.
 */
#include "data/LevelContent.h"

#include "level/LevelXml.h"

// The default of -1 wraps to the largest size_t, which means no limit.
template<class Record>
static std::vector<Record> ReadAll(const std::vector<pugi::xml_node> &elements, size_t most = -1)
{
	std::vector<Record> records;
	records.reserve(std::min(most, elements.size()));
	for(size_t i = 0; i < elements.size() && i < most; ++i)
		try {
			records.emplace_back(elements[i]);
		} catch(const FormatError &error) {
			// Counted from 1: a bad third level is reported as "lvl 3: " and the reason.
			throw FormatError(std::string(elements[i].name()) + " " + std::to_string(i + 1) + ": " + error.what());
		}
	return records;
}

LevelContent::LevelContent(pugi::xml_document &document, size_t mostLevels)
	: levels(ReadAll<LevelData>(LevelXml::FindElements(document, "lvl"), mostLevels)),
	  roadblocks(ReadAll<RoadblockData>(LevelXml::FindElements(document, "roadblock"))),
	  levelRewards(ReadAll<RewardData>(LevelXml::FindElements(document, "levelReward"))),
	  timedLevelRewards(ReadAll<TimedRewardData>(LevelXml::FindElements(document, "timedLevelReward")))
{
	// A limit of 0 levels ends here too.
	if(levels.empty())
		throw FormatError("XML is empty!");
	const auto versions = LevelXml::FindElements(document, "version");
	if(!versions.empty())
		version = Utils::ParseInt(versions[0].child_value());
	// Tutorials without a name are left out; a missing attribute reads as an empty text.
	for(pugi::xml_node element : LevelXml::FindElements(document, "tutorialData"))
		if(*element.attribute("name").value())
			tutorials.emplace_back(element);
	std::erase_if(roadblocks, [](const RoadblockData &roadblock) { return roadblock.id.empty(); });
}

// Events bring no version, tutorials or roadblocks, so those keep their defaults, and having no
// levels is accepted here.
LevelContent::LevelContent(const SpecialEventData::Assets &assets, size_t mostLevels)
	: levels(ReadAll<LevelData>(assets.levels, mostLevels)), levelRewards(ReadAll<RewardData>(assets.levelRewards)),
	  timedLevelRewards(ReadAll<TimedRewardData>(assets.timedLevelRewards))
{
}
