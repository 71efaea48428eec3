// How games that older versions of the program saved are brought to the form of today. This happens in memory, before
// anything is read; the next save makes it last.

#include "core/AppVersion.h"
#include "data/UserData.h"
#include "data/XmlNodes.h"
#include "level/Level.h"

namespace {

// Once there was one value a mode, in a comma list. Now each level set has an element, named by the mode for the main
// set.
void SplitByMode(pugi::xml_node node)
{
	const std::string text = node.child_value();
	if(text.empty())
		return;
	node.remove_children();
	const std::vector<std::string_view> items = Utils::Split(text);
	for(const auto &mode : EnumValues<LevelMode>)
		if(size_t(mode.value) < items.size())
			XmlNodes::ChangeNodeValue(node, mode.name, items[size_t(mode.value)]);
}

}

void UserData::UpdateUserDataBySaveVersion()
{
	const auto version =
		AppVersion::Parse(XmlNodes::Text(Root(), "Player/LastPlayedVersion").value_or(std::string_view()));
	if(version && *version <= *AppVersion::Parse("1.1.6"))
		UpdateUserDataVersion1_1_6();
	if(version && *version < *AppVersion::Parse("1.6.3"))
		UpdateUserDataVersion1_6_3();
}

void UserData::UpdateUserDataVersion1_1_6()
{
	for(const char *path : {"LevelsStatus/LastFinishedLevels", "LevelsStatus/IsCurrentLevelJustUnlocked",
			"Analytics/FailCountBeforeFinishLevel", "Analytics/LevelNumberForFailCountBeforeFinishLevel"})
		SplitByMode(Root().first_element_by_path(path));
}

// Since then level sets are opened for each mode.
void UserData::UpdateUserDataVersion1_6_3()
{
	const pugi::xml_node unlocked = XmlNodes::Open(Root(), "UnlockedLevelSets");
	XmlNodes::Open(unlocked, Level::GetLevelSetId(Level::mainLevelSetName, LevelMode::Casual));
	if(XmlNodes::Text(Root(), "PlayerStatus/IsNinjaLevelsTutorialShowed") == "1")
		XmlNodes::Open(unlocked, Level::GetLevelSetId(Level::mainLevelSetName, LevelMode::Ninja));
}
