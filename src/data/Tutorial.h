#pragma once

#include <string>
#include <string_view>

#include "core/GameTypes.h"

// The tutorials that the game starts, or knows, by name.
namespace Tutorial {

inline const std::string TUTORIAL_SLASH = "Slash";
inline const std::string TUTORIAL_BONUS_TOUCH = "BonusTouch";
inline const std::string TUTORIAL_ICE_BONUS = "IceBonus";
inline const std::string TUTORIAL_BAMBOO_STAR = "BambooStar";
inline const std::string TUTORIAL_NINJA_MODE = "NinjaMode";
inline const std::string TUTORIAL_SMOKE_BOMB = "SmokeBomb";
inline const std::string TUTORIAL_FIRE_OBSTACLE_WIND = "FireObstacleWind";
inline const std::string TUTORIAL_POWER_SLASH_BOOSTER = "PowerSlashBooster";
inline const std::string TUTORIAL_SHIELD_BOOSTER = "ShieldBooster";
inline const std::string TUTORIAL_BOMB_BOOSTER = "BombBooster";
inline const std::string TUTORIAL_THUNDERBOLT_BOOSTER = "ThunderboltBooster";

// The tutorial that explains the booster; empty for none.
std::string GetBoosterTutorialName(BoosterType type);
// The booster that the tutorial explains; None for none.
BoosterType GetBoosterType(std::string_view tutorialName);
inline bool IsBoosterTutorial(std::string_view tutorialName)
{
	return GetBoosterType(tutorialName) != BoosterType::None;
}

}
