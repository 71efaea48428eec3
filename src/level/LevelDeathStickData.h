#pragma once

#include "level/LevelObjectActionSettings.h"
#include "level/LevelObjectData.h"

// A deadly stick that turns while it drifts over the screen.
struct LevelDeathStickData : LevelObjectData {
	LevelDeathStickData() = default;
	explicit LevelDeathStickData(pugi::xml_node element);

	float length = 1.5f;
	// The direction of travel, and its speed in board units per second.
	float angle = 0.f;
	float rotationStartAngle = 0.f;
	MoveableRotateType rotateType = MoveableRotateType::CW;
	float speed = 2.5f;
	LevelObjectActionSettings settings;

	std::string GetXMLString(bool forLevelEditor = false) const;
	bool operator==(const LevelDeathStickData &) const = default;
};
