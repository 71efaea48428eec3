#pragma once

#include <array>

#include "engine/base/Vectors.h"

// What the level tools start from.
namespace LevelEditorSettings {

// Where a stick obstacle turns: this far from its left end.
inline constexpr float obstacleShapePresetWidthPivotPoint = .2f;
// An obstacle that is made from no preset.
inline constexpr std::array<vec3, 4> defaultObstacleShapePoints{
	vec3(-.25f, -.25f, 0.f), vec3(-.25f, .25f, 0.f), vec3(.25f, .25f, 0.f), vec3(.25f, -.25f, 0.f)};
// The share of a new stage's board that must remain.
inline constexpr float defaultShapeTargetPercent = .15f;

}
