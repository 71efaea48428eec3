#pragma once

#include <string>

#include "engine/base/NamedEnum.h"
#include "engine/base/Vectors.h"
#include "level/PathData.h"

// How a moving object turns: not at all, clockwise, counter-clockwise, into its direction of travel, or with the
// way it has gone on its path (clockwise, or in reverse).
NAMED_ENUM(MoveableRotateType, DoNotRotate, CW, CCW, ByDirection, PinponOnPath, ReversePinponOnPath)

// How the direction in which an object sets off is chosen: any, within a range, or exactly one.
NAMED_ENUM(StartAngleType, Random, Range, Particular)

// The direction in which an object sets off: see LevelStarData.
float PickStartAngle(StartAngleType type, float angleStart, float angle);

// What everything that a stage puts on its board has in common: a place, and perhaps a path.
struct LevelObjectData {
	// "Star 1": what the tools call it. Not part of the file.
	std::string name;
	// In board units.
	vec2 position{};
	PathData pathData;
	// The object floats over the board instead of lying on it.
	bool unbinded = false;

	// Put the object where it starts on its path.
	void UpdatePositionOnPath();
	// Whether a file says the same about both.
	bool operator==(const LevelObjectData &other) const;
};
