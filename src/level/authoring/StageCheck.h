#pragma once

#include <string>
#include <vector>

#include "level/LevelData.h"

// Tells what would make a stage unfair, ugly or impossible to play.
namespace StageCheck {

// Where a board may lie, between the bars above and below it; board units.
inline constexpr vec2 boardMin{-2.9f, -4.f};
inline constexpr vec2 boardMax{2.9f, 3.9f};
// Bosses stand above their boards.
inline constexpr float bossFeet = 1.9f;

// What the things that fly over the whole screen bounce off, where it is narrowest.
inline constexpr vec2 screenMin{-3.2f, -5.18f};
inline constexpr vec2 screenMax{3.2f, 5.68f};

// As large as the creature is drawn, in board units.
float StarRadius(StarType type);
// Board units a second, as the creatures' templates set it.
float StarSpeed(StarType type);
// Of the housing of pods, flamethrowers and wind blades.
inline constexpr float machineRadius = .15f;
// Of a dragon's head.
inline constexpr float dragonRadius = .56f;
// As the hazards' templates set them; board units and degrees a second.
inline constexpr float machineSpeed = 1.1f;
inline constexpr float dragonSpeed = 2.2f;
inline constexpr float flamethrowerTurn = 50.f;
inline constexpr float windBladeTurn = 90.f;
inline constexpr float stickTurn = 100.f;
// As the game settings have it for most obstacles; board units and degrees a second.
inline constexpr float obstacleSpeed = 1.1f;
inline constexpr float obstacleRotationSpeed = 55.f;

// One line for each problem; empty for a good stage.
std::vector<std::string> FindProblems(const LevelStageData &stage);
// The same for all stages, with the level and stage in front.
std::vector<std::string> FindProblems(const std::vector<LevelData> &levels);

}
