/*
 * Keeps one record of statistics per level and mirrors each change into an XML document. Loading
 * turns the children of each level set into a vector, where the position stands for the level. A
 * setter changes the record first and then has Write copy that one field to the node at the same
 * position. Vector and nodes must therefore keep the same order, and both grow when a higher level
 * is asked for or written. The last function turns a record into JSON with longer names.
 */
#include "data/UserLevelData.h"

#include <algorithm>

#include <nlohmann/json.hpp>

#include "data/DataManager.h"
#include "data/UserStatsTools.h"
#include "data/XmlFields.h"
#include "level/Level.h"

namespace {

using Stats = UserLevelStatsData;

// Ties the short names used in the document to the fields of a record. Loading and writing both go
// through this table, so changing a name cuts off the values already stored under the old one.
const XmlFields<Stats> LEVEL_PLACES = {
	{"pc", &Stats::playCount},
	{"cc", &Stats::completeCount},
	{"qc", &Stats::quitCount},
	{"tdc", &Stats::totalDamageCount},
	{"dcbf", &Stats::damageCountBeforeFinishLevel},
	{"dcbvg", &Stats::damageCountBeforeVGoodUse},
	{"dcbhp", &Stats::damageCountBeforeHardCoinPurchase},
	{"dcbiap", &Stats::damageCountBeforeIAP},
	{"tfc", &Stats::totalFailCount},
	{"fcbf", &Stats::failCountBeforeFinishLevel},
	{"fcbvg", &Stats::failCountBeforeVGoodUse},
	{"fcbhp", &Stats::failCountBeforeHardCoinPurchase},
	{"fcbiap", &Stats::failCountBeforeIAP},
	{"mct", &Stats::minCompleteTime},
	{"fct", &Stats::firstCompleteTime},
	{"tpt", &Stats::totalPlayTime},
	{"tptbf", &Stats::totalPlayTimeBeforeFinishLevel},
	{"tptbvg", &Stats::totalPlayTimeBeforeVGoodUse},
	{"tptbhp", &Stats::totalPlayTimeBeforeHardCoinPurchase},
	{"tptbiap", &Stats::totalPlayTimeBeforeIAP},
	{"ld", &Stats::lastDifficulty},
	{"iap", &Stats::iaps},
	{"pvgs", &Stats::softPurchasedVGoods},
	{"pvgh", &Stats::hardPurchasedVGoods},
	{"uvg", &Stats::usedVGoods},
};

constexpr const char *LEVEL_SECTION = "LevelStats";

}

// Init is called in this body rather than in the base constructor because only now is statsBySet
// built, and only now do virtual calls reach the overrides of this class.
UserLevelData::UserLevelData(const std::string &playerId) : UserDataFile("UserLevelData", "User Stats")
{
	Init(playerId, "LevelData");
}

void UserLevelData::OnXmlCreated()
{
	XmlNodes::Open(Root(), LEVEL_SECTION);
}

void UserLevelData::OnXmlLoaded()
{
	for(pugi::xml_node set : Root().child(LEVEL_SECTION).children())
		for(pugi::xml_node level : set.children()) {
			// The node's own name isn't looked at: the first child becomes level 1, the second
			// level 2. Removing or reordering nodes would move statistics to other levels.
			Stats &stats = statsBySet[set.name()].emplace_back();
			LEVEL_PLACES.ReadWhatFits(stats, level);
			stats.iaps = UserStatsTools::ReduceToPackageNames(stats.iaps);
		}
}

const Stats &UserLevelData::GetLevelStats(const std::string &levelSetName, LevelMode levelMode, int level)
{
	return GetStats(levelSetName, levelMode, level);
}

// Level 12 is at index 11, and a level below 1 is treated as level 1. A missing record is created
// along with those before it, so even a plain query can grow the vector. Growth may move the
// records, so don't hold a reference across a call for a higher level of the same set.
Stats &UserLevelData::GetStats(const std::string &levelSetName, LevelMode levelMode, int level)
{
	std::vector<Stats> &stats = statsBySet[Level::GetLevelSetId(levelSetName, levelMode)];
	const size_t place = size_t(std::max(level, 1)) - 1;
	if(stats.size() <= place)
		stats.resize(place + 1);
	return stats[place];
}

// Replaces the count under the name instead of adding to it, then hands the whole table to Write.
void UserLevelData::SetEntry(NameCounts Stats::*table, const std::string &levelSetName, LevelMode levelMode, int level,
	const std::string &name, int count, bool save)
{
	NameCounts &counts = GetStats(levelSetName, levelMode, level).*table;
	counts[name] = count;
	Write(counts, levelSetName, levelMode, level, save);
}

template<class T>
void UserLevelData::Write(const T &value, const std::string &levelSetName, LevelMode levelMode, int level, bool save)
{
	const pugi::xml_node levels =
		XmlNodes::Open(XmlNodes::Open(Root(), LEVEL_SECTION), Level::GetLevelSetId(levelSetName, levelMode));
	// Same clamping as in GetStats, so record and node match. For level 5 with two nodes present,
	// place is 4 and 4 + 1 - 2 = 3 nodes are appended; with enough nodes the number is zero or
	// less and the loop doesn't run.
	const int place = std::max(level, 1) - 1;
	// Levels are told by their place.
	for(int missing = place + 1 - int(std::distance(levels.begin(), levels.end())); missing > 0; --missing)
		XmlNodes::Append(levels, "lvl");
	LEVEL_PLACES.Write(GetStats(levelSetName, levelMode, level), value, *std::next(levels.begin(), place));
	if(save)
		Save();
}

// The setters in the header are compiled in other sources, which don't see the body of Write. A
// field of a further type needs its own line here, or its setter won't link. Tables need none, as
// SetEntry is defined in this source.
template void UserLevelData::Write(const int &, const std::string &, LevelMode, int, bool);
template void UserLevelData::Write(const int64_t &, const std::string &, LevelMode, int, bool);
template void UserLevelData::Write(const std::optional<int> &, const std::string &, LevelMode, int, bool);
template void UserLevelData::Write(const std::optional<int64_t> &, const std::string &, LevelMode, int, bool);

nlohmann::ordered_json Stats::GetAllDataAsDictionary(const std::string &location, bool prepareForLevelFail) const
{
	nlohmann::ordered_json data;
	// Leaves the key out when the optional is empty. A known 0 is still written, because the test
	// is for presence and not for the number.
	const auto addIfKnown = [&data](const char *name, const auto &value) {
		if(value)
			data[name] = *value;
	};
	// The flag counts as 1, so a play count of 7 is reported as 8 when it is set. The record
	// itself stays unchanged.
	data["playCount"] = playCount + prepareForLevelFail;
	data["completeCount"] = completeCount;
	data["quitCount"] = quitCount;
	data["totalDamage"] = totalDamageCount;
	addIfKnown("damageBeforeFinishLevel", damageCountBeforeFinishLevel);
	addIfKnown("damageBeforeVGoodUse", damageCountBeforeVGoodUse);
	addIfKnown("damageBeforeHardCoinPurchase", damageCountBeforeHardCoinPurchase);
	addIfKnown("damageBeforeIAP", damageCountBeforeIAP);
	data["totalFail"] = totalFailCount;
	addIfKnown("failBeforeLevel", failCountBeforeFinishLevel);
	addIfKnown("failBeforeVGoodUse", failCountBeforeVGoodUse);
	addIfKnown("failBeforeHardCoinPurchase", failCountBeforeHardCoinPurchase);
	addIfKnown("failBeforeIAP", failCountBeforeIAP);
	data["minCompleteTime"] = minCompleteTime;
	data["firstCompleteTime"] = firstCompleteTime;
	data["totalPlayTime"] = totalPlayTime;
	addIfKnown("totalPlayTimeBeforeFinishLevel", totalPlayTimeBeforeFinishLevel);
	addIfKnown("totalPlayTimeBeforeVGoodUse", totalPlayTimeBeforeVGoodUse);
	addIfKnown("totalPlayTimeBeforeHardCoinPurchase", totalPlayTimeBeforeHardCoinPurchase);
	addIfKnown("totalPlayTimeBeforeIAP", totalPlayTimeBeforeIAP);
	data["iaps"] = UserStatsTools::ToJson(iaps);
	data["softPurchasedVGoods"] = UserStatsTools::ToJson(softPurchasedVGoods);
	data["hardPurchasedVGoods"] = UserStatsTools::ToJson(hardPurchasedVGoods);
	data["usedVGoods"] = UserStatsTools::ToJson(usedVGoods);
	// Not part of the record: this is the player's energy at the moment of the call, so the
	// DataManager instance has to exist.
	data["energyCount"] = DataManager::Instance()->userData().energyItem()->count();
	data["lastDifficulty"] = lastDifficulty;
	if(!location.empty())
		data["location"] = location;
	return data;
}
