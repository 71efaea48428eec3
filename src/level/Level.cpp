/*
 * Builds the ids of level sets and levels from their parts, and takes them apart again. Ids join
 * their parts with an underscore, and the main set's name is left out. GetLevel splits at the
 * underscores, while GetLevelSetNameAndMode searches for a mode's name; IsValidSetName rejects
 * names that would mislead either.
 */
#include "level/Level.h"

#include <algorithm>

#include "core/Utils.h"

namespace Level {

namespace {

LevelMode ParseMode(std::string_view text)
{
	if(const auto mode = ParseEnum<LevelMode>(text))
		return *mode;
	return LevelMode(Utils::ParseInt(text));
}

int ParseLevel(std::string_view text)
{
	try {
		return Utils::ParseInt(text);
	} catch(const FormatError &) {
		return 0;
	}
}

}

bool IsValidSetName(std::string_view name)
{
	const auto isLetter = [](char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); };
	const auto isNameCharacter = [&](char c) { return isLetter(c) || (c >= '0' && c <= '9') || c == '-' || c == '.'; };
	if(name.empty() || !isLetter(name[0]) || !std::all_of(name.begin(), name.end(), isNameCharacter))
		return false;
	// A set called NinjaCup would have the id NinjaCup_Ninja, and GetLevelSetNameAndMode would
	// find the mode at 0 and take it for the main set.
	return std::none_of(EnumValues<LevelMode>.begin(), EnumValues<LevelMode>.end(),
		[&](const auto &mode) { return name.find(mode.name) != std::string_view::npos; });
}

std::string GetLevelSetId(std::string_view levelSetName, LevelMode levelMode)
{
	const std::string mode(NameOf(levelMode));
	return levelSetName == mainLevelSetName ? mode : std::string(levelSetName) + "_" + mode;
}

std::string GetLevelId(std::string_view levelSetName, LevelMode levelMode, int level)
{
	return GetLevelSetId(levelSetName, levelMode) + "_" + std::to_string(level);
}

Id GetLevel(std::string_view levelId)
{
	const auto parts = Utils::Split(levelId, '_');
	if(parts.size() < 2)
		return {};
	if(parts.size() == 2)
		return {true, mainLevelSetName, ParseMode(parts[0]), ParseLevel(parts[1])};
	return {true, std::string(parts[0]), ParseMode(parts[1]), ParseLevel(parts[2])};
}

Id GetLevelSetNameAndMode(std::string_view levelSetKey)
{
	for(const auto &mode : EnumValues<LevelMode>) {
		// In Name_Ninja the mode starts at 5, and the first 4 characters are the set's name
		// without the underscore.
		const size_t at = levelSetKey.find(mode.name);
		if(at != std::string_view::npos)
			return {true, at == 0 ? mainLevelSetName : std::string(levelSetKey.substr(0, at - 1)), mode.value};
	}
	return {};
}

}
