#pragma once

#include <vector>

#include "board/BoardKeeper.h"

struct LevelStageData;

// Put everything of the stage on the board that is neither star nor obstacle: electric pods, flamethrowers, wind
// blades, death rings, death sticks and dragons. The caller lists them among the others. Dragons can be left out.
std::vector<Ref<MoveableObject>> AddHazards(BoardKeeper &keeper, const LevelStageData &stage, bool withDragons = true);
