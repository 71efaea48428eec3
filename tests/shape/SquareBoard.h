#pragma once

#include "level/LevelStageData.h"
#include "shape/BoundaryShape.h"

// A board of four units a side, in the middle of the world.
inline LevelStageData SquareBoard()
{
	LevelStageData stage;
	for(const vec2 corner : {vec2(-2, 2), vec2(2, 2), vec2(2, -2), vec2(-2, -2)})
		stage.shape.points.push_back({corner});
	stage.shape.meshSettings = {.12f, 0.f, .06f, .06f, 0.f, .05f};
	return stage;
}

inline BoardStyle BambooStyle()
{
	BoardStyle style;
	style.preset.materialName = "Bamboo";
	style.preset.insideMaterialName = "Bamboo Inside";
	style.preset.menuMaterialName = "Bamboo Menu";
	style.preset.textureName = "Bamboo";
	return style;
}
