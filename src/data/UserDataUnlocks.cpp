// The part of the saved game about what the player has opened, and its statistics.

#include <algorithm>

#include "core/EventManager.h"
#include "core/Utils.h"
#include "data/DataManager.h"
#include "data/UserData.h"
#include "data/XmlNodes.h"
#include "engine/base/Log.h"

namespace {

// The children that are named after a value of the enumeration; None is none.
template<class Type, class Use>
void ForEachType(pugi::xml_node section, Use use)
{
	// Names that don't parse are passed over silently, and their nodes stay in the document
	// because nothing here removes them.
	for(pugi::xml_node node : section.children())
		if(const auto type = ParseEnum<Type>(node.name()); type && *type != Type::None)
			use(*type, node);
}

template<class Type>
void ReadTypes(std::vector<Type> &list, pugi::xml_node section)
{
	ForEachType<Type>(section, [&](Type type, pugi::xml_node) { list.push_back(type); });
}

template<class Type>
void ReadUseCounts(std::map<Type, int> &counts, pugi::xml_node section)
{
	// A type that occurs twice keeps the count of its later node, since each one overwrites the
	// map entry.
	ForEachType<Type>(section, [&](Type type, pugi::xml_node node) {
		counts[type] = ValueText::ParseOr<int>(node.child_value(), node.name());
	});
}

// Goes by the map alone, so the node of a type that has no entry in it is left as it was.
template<class Type>
void WriteUseCounts(const std::map<Type, int> &counts, pugi::xml_node section)
{
	for(const auto &[type, count] : counts)
		XmlNodes::ChangeNodeValue(section, NameOf(type), count);
}

// The readers and writers of roadblocks both build their path here, so they can't drift apart.
// With "Unlocked" and a mode named Ninja the result is "Roadblocks/Unlocked/Ninja".
std::string RoadblockPath(const char *section, LevelMode levelMode)
{
	return std::string("Roadblocks/") + section + '/' + std::string(NameOf(levelMode));
}

}

// Fills the in-memory lists that later queries use instead of searching the document. It appends
// without clearing, so a second call on the same object would double the entries.
void UserData::ReadUnlocks()
{
	ReadTypes(_unlockedBoosters, Root().child("UnlockedBoosters"));
	ReadTypes(_unlockedPreBoosters, Root().child("UnlockedPreBoosters"));
	ReadTypes(_unlockedBonuses, Root().child("UnlockedBonuses"));

	for(const auto &mode : EnumValues<LevelMode>) {
		// pugixml gives an empty node for a path that isn't there, and an empty node has no
		// children, so a mode without a section needs no check.
		for(pugi::xml_node node :
			Root().first_element_by_path(RoadblockPath("Unlocked", mode.value).c_str()).children())
			unlockedRoadblocks[int(mode.value)].emplace_back(node.name());
		// Roadblocks with no text are skipped, so they get no entry in the map.
		for(pugi::xml_node node :
			Root().first_element_by_path(RoadblockPath("FriendPass", mode.value).c_str()).children())
			if(*node.child_value())
				roadblockFriendPasses[int(mode.value)][node.name()] = ValueText::ParseNames(node.child_value());
	}
	for(pugi::xml_node node : Root().child("CompletedTutorials").children())
		completedTutorials.emplace_back(node.name());
}

void UserData::ReadStatistics()
{
	ReadUseCounts(bonusUseCounts, Root().first_element_by_path("Statistics/BonusUseCounts"));
	ReadUseCounts(boosterUseCounts, Root().first_element_by_path("Statistics/BoosterUseCounts"));
	_backEndData = BackEndData::FromJson(Root().child_value("BackEndData"));
}

// Keeps the list and the document in step: both get the new type, or neither does. None and a type
// already in the list return false before anything changes; otherwise the result is that of
// SaveIf.
template<class Type>
bool UserData::Unlock(std::vector<Type> &unlocked, const char *section, Type type, bool save)
{
	if(type == Type::None || Utils::Contains(unlocked, type))
		return false;
	unlocked.push_back(type);
	XmlNodes::Append(XmlNodes::Open(Root(), section), std::string(NameOf(type)));
	return SaveIf(save);
}

bool UserData::BoosterUnlocked(BoosterType type, bool save)
{
	return Unlock(_unlockedBoosters, "UnlockedBoosters", type, save);
}

bool UserData::PreBoosterUnlocked(BoosterType type, bool save)
{
	return Unlock(_unlockedPreBoosters, "UnlockedPreBoosters", type, save);
}

bool UserData::BonusUnlocked(BonusType type, bool save)
{
	return Unlock(_unlockedBonuses, "UnlockedBonuses", type, save);
}

bool UserData::IsBoosterUnlocked(BoosterType type) const
{
	return Utils::Contains(_unlockedBoosters, type);
}

bool UserData::IsPreBoosterUnlocked(BoosterType type) const
{
	return Utils::Contains(_unlockedPreBoosters, type);
}

bool UserData::IsBonusUnlocked(BonusType type) const
{
	return Utils::Contains(_unlockedBonuses, type);
}

bool UserData::RoadblockUnlocked(LevelMode levelMode, const std::string &roadblockId, bool save)
{
	// The id becomes an element name in the document, so it has to pass the name check before
	// either the list or the document is touched.
	if(IsRoadblockUnlocked(levelMode, roadblockId) || !XmlNodes::CheckName(roadblockId))
		return false;
	unlockedRoadblocks[int(levelMode)].push_back(roadblockId);
	XmlNodes::Append(XmlNodes::Open(Root(), RoadblockPath("Unlocked", levelMode)), roadblockId);
	SaveIf(save);
	// Raised last, so a handler that asks IsRoadblockUnlocked already gets true. The outcome of
	// SaveIf is not passed on: the caller gets true for any new roadblock.
	EventManager::RoadblockUnlocked(levelMode, roadblockId);
	return true;
}

bool UserData::IsRoadblockUnlocked(LevelMode levelMode, std::string_view roadblockId) const
{
	return Utils::Contains(unlockedRoadblocks[int(levelMode)], roadblockId);
}

const std::vector<std::string> &UserData::UnlockedRoadblocks(LevelMode levelMode) const
{
	return unlockedRoadblocks[int(levelMode)];
}

bool UserData::RoadblockPassReceivedFromFriend(
	LevelMode levelMode, const std::string &roadblockId, const std::string &friendFacebookId, bool save)
{
	if(friendFacebookId.empty() || !XmlNodes::CheckName(roadblockId))
		return false;
	// Looked up only after the checks above, because indexing creates the entry for a roadblock
	// that has none yet.
	std::vector<std::string> &friends = roadblockFriendPasses[int(levelMode)][roadblockId];
	if(Utils::Contains(friends, friendFacebookId)) {
		Log::Info("Facebook Id already sent pass! id: " + friendFacebookId);
		return false;
	}
	friends.push_back(friendFacebookId);
	// The node holds all friends of the roadblock as one value, so the whole list is written again
	// rather than one name appended.
	XmlNodes::ChangeNodeValue(XmlNodes::Open(Root(), RoadblockPath("FriendPass", levelMode)), roadblockId, friends);
	return SaveIf(save);
}

// Looks up with Find, so asking about an unknown roadblock gives an empty list and adds no entry.
// The caller gets a copy.
std::vector<std::string> UserData::GetRoadblockFriendPasses(LevelMode levelMode, std::string_view roadblockId) const
{
	const auto *friends = roadblockFriendPasses[int(levelMode)].Find(roadblockId);
	return friends ? *friends : std::vector<std::string>();
}

// Opens each roadblock whose needed stars the player already has: with 30 stars, one that needs 30
// opens and one that needs 31 stays shut. Nothing is saved here, as false is passed on for each,
// so a caller that gets true has to see to the saving.
bool UserData::FixUnlockedRoadblocksByLastFinishedLevel(const std::string &levelSetName, LevelMode levelMode)
{
	const int stars = dataManager.GetLevelStarCount(levelSetName, levelMode);
	bool isAnyNew = false;
	const std::vector<RoadblockData> &roadblocks = dataManager.GetRoadblockData(levelSetName);
	for(const RoadblockData &roadblock : roadblocks)
		if(!IsRoadblockUnlocked(levelMode, roadblock.id) &&
			RoadblockData::GetNeededLevelStarCount(roadblocks, levelMode, roadblock.id) <= stars)
			isAnyNew |= dataManager.RoadblockUnlocked(levelMode, roadblock.id, "FIXED_BY_LEVEL", false);
	return isAnyNew;
}

bool UserData::TutorialCompleted(const std::string &tutorialName, bool save)
{
	if(IsTutorialCompleted(tutorialName) || !XmlNodes::CheckName(tutorialName))
		return false;
	completedTutorials.push_back(tutorialName);
	XmlNodes::Append(XmlNodes::Open(Root(), "CompletedTutorials"), tutorialName);
	return SaveIf(save);
}

bool UserData::IsTutorialCompleted(std::string_view tutorialName) const
{
	return Utils::Contains(completedTutorials, tutorialName);
}

// Returns false if the tutorial wasn't in the list, and then leaves the document alone.
bool UserData::ResetTutorial(const std::string &tutorialName, bool save)
{
	if(!std::erase(completedTutorials, tutorialName))
		return false;
	// remove_child takes away one node at a time, so the loop runs until no node of that name is
	// left. A leftover would bring the tutorial back as completed at the next load.
	while(Root().child("CompletedTutorials").remove_child(tutorialName.c_str())) {
	}
	return SaveIf(save);
}

int UserData::BonusUseCount(BonusType bonusType) const
{
	const auto it = bonusUseCounts.find(bonusType);
	return it != bonusUseCounts.end() ? it->second : 0;
}

int UserData::BoosterUseCount(BoosterType boosterType) const
{
	const auto it = boosterUseCounts.find(boosterType);
	return it != boosterUseCounts.end() ? it->second : 0;
}

// Counts in memory only; the document learns of it when SetStatisticsData runs. A type used for
// the first time starts from 0.
void UserData::BonusUsed(BonusType bonusType)
{
	++bonusUseCounts[bonusType];
}

void UserData::BoosterUsed(BoosterType boosterType)
{
	++boosterUseCounts[boosterType];
}

void UserData::SetStatisticsData(bool save)
{
	WriteUseCounts(bonusUseCounts, XmlNodes::Open(Root(), "Statistics/BonusUseCounts"));
	WriteUseCounts(boosterUseCounts, XmlNodes::Open(Root(), "Statistics/BoosterUseCounts"));
	SaveIf(save);
}
