#pragma once

#include <string>
#include <vector>

#include "level/LevelData.h"

// Tells what would make a stage unfair, ugly or impossible to play.
namespace StageCheck {

// Where a board may lie, between the bars above and below it; board units.
inline constexpr vec2 BOARD_MIN{-2.9f, -4.f};
inline constexpr vec2 BOARD_MAX{2.9f, 3.9f};
// Bosses stand above their boards.
inline constexpr float BOSS_FEET = 1.9f;

// What the things that fly over the whole screen bounce off, where it is narrowest.
inline constexpr vec2 SCREEN_MIN{-3.2f, -5.18f};
inline constexpr vec2 SCREEN_MAX{3.2f, 5.68f};

// As large as the creature is drawn, in board units.
float StarRadius(StarType type);
// Board units a second, as the creatures' templates set it.
float StarSpeed(StarType type);
// Of the housing of pods, flamethrowers and wind blades.
inline constexpr float MACHINE_RADIUS = .15f;
// Of a dragon's head.
inline constexpr float DRAGON_RADIUS = .56f;
// As the hazards' templates set them; board units and degrees a second.
inline constexpr float MACHINE_SPEED = 1.1f;
inline constexpr float DRAGON_SPEED = 2.2f;
inline constexpr float FLAMETHROWER_TURN = 50.f;
inline constexpr float WIND_BLADE_TURN = 90.f;
inline constexpr float STICK_TURN = 100.f;
// As the game settings have it for most obstacles; board units and degrees a second.
inline constexpr float OBSTACLE_SPEED = 1.1f;
inline constexpr float OBSTACLE_ROTATION_SPEED = 55.f;

// One line for each problem; empty for a good stage.
std::vector<std::string> FindProblems(const LevelStageData &stage);
// The same for all stages, with the level and stage in front.
std::vector<std::string> FindProblems(const std::vector<LevelData> &levels);

}
