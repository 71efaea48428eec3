#pragma once

#include <string>
#include <string_view>

#include "core/GameTypes.h"

// The names of the in-game items: in the settings, in saved games and between the parts of the game.
namespace InGameItemKeys {

std::string GetEnergyKey();
std::string GetExtraEnergySlotKey();
std::string GetSaveMeKey();
std::string GetExtraSwordKey();
std::string GetRoadblockKey(LevelMode levelMode);

// Boosters bought before a level and during it are the same item. Empty for a type that has none: None and ExtraSword.
std::string GetBoosterKey(BoosterType type);
// None for a key that is no booster's.
BoosterType GetBoosterType(std::string_view inGameItemKey);

}
