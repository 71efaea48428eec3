#pragma once

#include "engine/render/Texture.h"
#include "level/LevelStageData.h"
#include "shape/BoardStyle.h"

// Paint a stage's board: a copy of its surface with the border along the outline, the decals, and the ways of all that
// moves on fixed paths. offset is where the middle of the board lies in the texture. Without a window the surface comes
// back as it is.
std::shared_ptr<Texture> PaintBoard(
	const std::shared_ptr<Texture> &surface, const LevelStageData &stage, const BoardStyle &style, vec2 offset);
