#pragma once

#include "level/LevelObjectActionSettings.h"
#include "level/LevelObjectData.h"

// A deadly ring that drifts over the screen.
struct LevelDeathRingData : LevelObjectData {
	LevelDeathRingData() = default;
	explicit LevelDeathRingData(pugi::xml_node element);

	float radius = 1.5f;
	// The direction of travel, and its speed in board units per second.
	float angle = 0.f;
	float speed = 2.5f;
	LevelObjectActionSettings settings;

	std::string GetXMLString(bool forLevelEditor = false) const;
	bool operator==(const LevelDeathRingData &) const = default;
};
