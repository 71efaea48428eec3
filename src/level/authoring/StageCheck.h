#pragma once

#include <string>
#include <vector>

#include "level/LevelData.h"

// Tells what would make a stage unfair, ugly or impossible to play.
namespace StageCheck {

// Where a board may lie, between the bars above and below it; board units.
inline constexpr vec2 boardMin{-2.9f, -4.f};
inline constexpr vec2 boardMax{2.9f, 3.9f};

// As large as the creature is drawn, in board units.
float StarRadius(StarType type);

// One line for each problem; empty for a good stage.
std::vector<std::string> FindProblems(const LevelStageData &stage);

}
