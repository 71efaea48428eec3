/*
 * Gives the fixed names of in-game items and translates between booster types and their item names
 * in both directions.
 */
#include "data/InGameItemKeys.h"

std::string InGameItemKeys::GetEnergyKey()
{
	return "EnergyNew";
}

std::string InGameItemKeys::GetExtraEnergySlotKey()
{
	return "ExtraEnergySlot";
}

std::string InGameItemKeys::GetSaveMeKey()
{
	return "SaveMe";
}

std::string InGameItemKeys::GetExtraSwordKey()
{
	return "ExtraSword";
}

std::string InGameItemKeys::GetRoadblockKey(LevelMode levelMode)
{
	return levelMode == LevelMode::Casual ? "Roadblock" : "RoadblockInNinja";
}

// A booster's item is called like its type.
std::string InGameItemKeys::GetBoosterKey(BoosterType type)
{
	// ExtraSword has a key of its own above, but does not count as a booster's item here.
	const bool hasItem = type != BoosterType::None && type != BoosterType::ExtraSword;
	return hasItem ? std::string(NameOf(type)) : std::string();
}

BoosterType InGameItemKeys::GetBoosterType(std::string_view inGameItemKey)
{
	const BoosterType type = ParseEnum<BoosterType>(inGameItemKey).value_or(BoosterType::None);
	// Asking the other direction keeps the two in step: a type without an item comes back as None,
	// even if its name was parsed.
	return GetBoosterKey(type).empty() ? BoosterType::None : type;
}
