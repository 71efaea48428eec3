// The part of the saved game about levels and level sets.

#include <algorithm>

#include "core/Utils.h"
#include "data/UserData.h"
#include "data/XmlNodes.h"
#include "level/Level.h"

namespace {

// A sixth set pushes out the one that has been in the list longest.
constexpr size_t MOST_PLAYED_SETS = 5;

}

template<class T>
T UserData::Get(const SetValues<T> &values, const std::string &levelSetId)
{
	// A set without a value gives 0, false or an empty text, so the caller cannot tell a missing
	// value from a stored one of that kind.
	const auto it = values.bySet.find(levelSetId);
	return it != values.bySet.end() ? it->second : T();
}

template<class T>
bool UserData::SetForLevelSet(SetValues<T> &values, const std::string &levelSetId, const T &value, bool save)
{
	const auto it = values.bySet.find(levelSetId);
	// Writing the same value again does nothing, but a first value is recorded even when it equals
	// the default. The id becomes an element's name, so one that XML does not allow is refused
	// before anything changes.
	if((it != values.bySet.end() && it->second == value) || !XmlNodes::CheckName(levelSetId))
		return false;
	values.bySet[levelSetId] = value;
	// Map and document change together; the elements written here are what ReadForLevelSets takes
	// in at the next start.
	XmlNodes::ChangeNodeValue(XmlNodes::Open(Root(), values.path), levelSetId, value);
	return SaveIf(save);
}

template<class T>
void UserData::ReadForLevelSets(SetValues<T> &values)
{
	// Each child is named by its level set's id. When the path is missing there are no children,
	// and the map stays as it is.
	for(pugi::xml_node node : Root().first_element_by_path(values.path).children())
		values.bySet[node.name()] = ValueText::ParseOr<T>(node.child_value(), values.valueName);
}

void UserData::ReadLevels()
{
	ReadForLevelSets(lastFinishedLevel);
	// A negative level from the file counts as none finished. This corrects the value in memory;
	// the element stays until the level is set again.
	for(auto &[set, level] : lastFinishedLevel.bySet)
		level = std::max(level, 0);
	ReadForLevelSets(isCurrentLevelJustUnlocked);
	ReadForLevelSets(lastUnlockedChest);
	ReadForLevelSets(lastUnlockedRoadblock);
	ReadForLevelSets(lastSeenLevelCount);
	ReadForLevelSets(failCountBeforeFinishLevel);
	ReadForLevelSets(levelNumberForFailCountBeforeFinishLevel);

	// A level's number is not stored: the first child of a set is level 1, the third is level 3
	// and lands at index 2. The order of the elements must therefore be kept.
	for(pugi::xml_node set : Root().child("LevelsProgress").children())
		for(pugi::xml_node level : set.children())
			levelsProgress[set.name()].push_back({ValueText::ParseOr<int>(level.child_value("stars"), "stars"),
				ValueText::ParseOr<int>(level.child_value("score"), "score")});
	// The element's name is the whole record; it has no value.
	for(pugi::xml_node set : Root().child("UnlockedLevelSets").children())
		unlockedLevelSets.emplace_back(set.name());
}

int UserData::LastFinishedLevel(const std::string &levelSetName, LevelMode levelMode) const
{
	// The forms with a name and a mode make the id and pass it on; what the server sends already
	// has ids.
	return LastFinishedLevel(Level::GetLevelSetId(levelSetName, levelMode));
}

int UserData::LastFinishedLevel(const std::string &levelSetId) const
{
	return Get(lastFinishedLevel, levelSetId);
}

void UserData::SetLastFinishedLevel(const std::string &levelSetName, LevelMode levelMode, int level, bool save)
{
	SetLastFinishedLevel(Level::GetLevelSetId(levelSetName, levelMode), level, save);
}

void UserData::SetLastFinishedLevel(const std::string &levelSetId, int level, bool save)
{
	// A lower level is taken as readily as a higher one. A caller that must not set the player
	// back has to compare first, as the server's intake does.
	SetForLevelSet(lastFinishedLevel, levelSetId, level, save);
}

bool UserData::IsCurrentLevelJustUnlocked(const std::string &levelSetName, LevelMode levelMode) const
{
	return Get(isCurrentLevelJustUnlocked, Level::GetLevelSetId(levelSetName, levelMode));
}

void UserData::SetIsCurrentLevelJustUnlocked(
	const std::string &levelSetName, LevelMode levelMode, bool unlocked, bool save)
{
	SetForLevelSet(isCurrentLevelJustUnlocked, Level::GetLevelSetId(levelSetName, levelMode), unlocked, save);
}

bool UserData::IsLastUnlockedChest(const std::string &levelSetName, LevelMode levelMode, int level) const
{
	// Looked up by hand rather than with Get: a set without a chest would give 0 there and so
	// match a question about level 0.
	const auto it = lastUnlockedChest.bySet.find(Level::GetLevelSetId(levelSetName, levelMode));
	return it != lastUnlockedChest.bySet.end() && it->second == level;
}

void UserData::SetLastUnlockedChest(const std::string &levelSetName, LevelMode levelMode, int level, bool save)
{
	SetForLevelSet(lastUnlockedChest, Level::GetLevelSetId(levelSetName, levelMode), level, save);
}

std::string UserData::LastUnlockedRoadblockId(const std::string &levelSetName, LevelMode levelMode) const
{
	// Empty when no roadblock is recorded, which fits the setter below, where an empty id takes
	// the record away.
	return Get(lastUnlockedRoadblock, Level::GetLevelSetId(levelSetName, levelMode));
}

void UserData::SetLastUnlockedRoadblock(
	const std::string &levelSetName, LevelMode levelMode, const std::string &roadblockId, bool save)
{
	const std::string set = Level::GetLevelSetId(levelSetName, levelMode);
	// An empty id is not stored but removes the element. If there was none, erase gives 0 and
	// neither the document nor the disk is touched.
	if(!roadblockId.empty()) {
		SetForLevelSet(lastUnlockedRoadblock, set, roadblockId, save);
	} else if(lastUnlockedRoadblock.bySet.erase(set)) {
		Root().first_element_by_path(lastUnlockedRoadblock.path).remove_child(set.c_str());
		SaveIf(save);
	}
}

bool UserData::IsLevelSetPlayed(const std::string &levelSetName, LevelMode levelMode) const
{
	return Utils::Contains(values.playedLevelSets, Level::GetLevelSetId(levelSetName, levelMode));
}

void UserData::SetAsLevelSetPlayed(const std::string &levelSetName, LevelMode levelMode, bool save)
{
	// A set played again keeps its place. After A, B, C, D, E and A once more, a new F still
	// pushes out A.
	if(levelSetName.empty() || IsLevelSetPlayed(levelSetName, levelMode))
		return;
	// The change is made in a copy, and Set puts the finished list in place of the old one.
	std::vector<std::string> sets = values.playedLevelSets;
	sets.push_back(Level::GetLevelSetId(levelSetName, levelMode));
	if(sets.size() > MOST_PLAYED_SETS)
		sets.erase(sets.begin());
	Set(values.playedLevelSets, sets, save);
}

int UserData::LastSeenLevelCount(const std::string &levelSetName, LevelMode levelMode) const
{
	return Get(lastSeenLevelCount, Level::GetLevelSetId(levelSetName, levelMode));
}

void UserData::SetLastSeenLevelCount(const std::string &levelSetName, LevelMode levelMode, int level, bool save)
{
	SetForLevelSet(lastSeenLevelCount, Level::GetLevelSetId(levelSetName, levelMode), level, save);
}

const std::vector<LevelProgressData> &UserData::LevelProgress(
	const std::string &levelSetName, LevelMode levelMode) const
{
	// Static, because the method returns a reference and this empty list has to outlive the call.
	static const std::vector<LevelProgressData> none;
	const auto it = levelsProgress.find(Level::GetLevelSetId(levelSetName, levelMode));
	return it != levelsProgress.end() ? it->second : none;
}

LevelProgressData UserData::LevelProgress(const std::string &levelSetName, LevelMode levelMode, int level) const
{
	const std::vector<LevelProgressData> &progress = LevelProgress(levelSetName, levelMode);
	// Levels count from 1. With three entries, level 3 gives index 2, while level 4 and level 0
	// give an empty result. The test for 1 comes before the cast, which would turn a negative
	// number into a huge one.
	return level >= 1 && size_t(level) <= progress.size() ? progress[level - 1] : LevelProgressData();
}

void UserData::SetLevelsProgress(
	const std::string &levelSetName, LevelMode levelMode, int level, int score, int stars, bool save)
{
	const std::string set = Level::GetLevelSetId(levelSetName, levelMode);
	// Checked before the access below, which would otherwise create an empty entry for a bad id.
	if(level < 1 || !XmlNodes::CheckName(set))
		return;
	std::vector<LevelProgressData> &progress = levelsProgress[set];
	pugi::xml_node levels = XmlNodes::Open(XmlNodes::Open(Root(), "LevelsProgress"), set);
	const auto write = [](pugi::xml_node node, const LevelProgressData &result) {
		XmlNodes::ChangeNodeValue(node, "stars", result.stars);
		XmlNodes::ChangeNodeValue(node, "score", result.score);
	};
	// Levels are told by their place, so those that were left out need an entry too.
	while(progress.size() < size_t(level)) {
		// With two entries and level 5, three are added here, for levels 3, 4 and 5. Each gets its
		// element at once, so the list and the document stay equally long.
		progress.emplace_back();
		write(levels.append_child("Level"), progress.back());
	}
	LevelProgressData &result = progress[level - 1];
	// Change decides what becomes of the old result, so a copy is kept to see whether anything
	// differs and has to be written.
	const LevelProgressData before = result;
	result.Change(stars, score);
	// The element is found by its place, too. This works because list and elements hold the same
	// levels in the same order.
	if(result != before)
		write(*std::next(levels.begin(), level - 1), result);
	SaveIf(save);
}

bool UserData::IsLevelSetUnlocked(const std::string &levelSetName, LevelMode levelMode) const
{
	return !levelSetName.empty() && Utils::Contains(unlockedLevelSets, Level::GetLevelSetId(levelSetName, levelMode));
}

bool UserData::LevelSetUnlocked(const std::string &levelSetName, LevelMode levelMode, bool save)
{
	const std::string set = Level::GetLevelSetId(levelSetName, levelMode);
	// The id is looked for before it is added, so a set stands in the list once.
	if(levelSetName.empty() || Utils::Contains(unlockedLevelSets, set) || !XmlNodes::CheckName(set))
		return false;
	unlockedLevelSets.push_back(set);
	// Opening the element is enough to record the set, since ReadLevels looks at nothing but the
	// name.
	XmlNodes::Open(XmlNodes::Open(Root(), "UnlockedLevelSets"), set);
	return SaveIf(save);
}

int UserData::FailCountBeforeFinishLevel(const std::string &levelSetName, LevelMode levelMode, int level) const
{
	const std::string set = Level::GetLevelSetId(levelSetName, levelMode);
	const auto it = levelNumberForFailCountBeforeFinishLevel.bySet.find(set);
	// A set keeps one count, for one level. With 4 failures stored for level 12, level 12 gives 4
	// and level 13 gives 0, without anyone having to reset the count.
	const bool isThatLevel = it != levelNumberForFailCountBeforeFinishLevel.bySet.end() && it->second == level;
	return isThatLevel ? Get(failCountBeforeFinishLevel, set) : 0;
}

void UserData::SetFailCountBeforeFinishLevel(
	const std::string &levelSetName, LevelMode levelMode, int level, int failCount, bool save)
{
	const std::string set = Level::GetLevelSetId(levelSetName, levelMode);
	// Count and level belong together, so both are set without saving and go to the disk with one
	// save. Saved apart, the count could end up beside the wrong level.
	SetForLevelSet(failCountBeforeFinishLevel, set, failCount, false);
	SetForLevelSet(levelNumberForFailCountBeforeFinishLevel, set, level, false);
	SaveIf(save);
}
