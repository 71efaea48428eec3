#pragma once

#include <memory>

#include "level/LevelData.h"

// Ninja Plus has no levels of its own. Each of its levels strings together four stages of the main set, which come
// round again when the set ends.
namespace LevelBuilderNP {

// The level of that number, from 1; none when the main set has nothing to build it from.
std::shared_ptr<const LevelData> Build(int level);

// Slashes for all four stages together.
int SlashBudget(int level);

// The area of the board that is left when the stage is won, in square units.
float GetWinArea(const LevelStageData &stageData);
// Leave enough of the board to win even where it is small, as the slashes must last for four stages.
void AdjustLevelStageData(LevelStageData &stageData);

}
