#pragma once

#include "level/LevelObjectData.h"

// A wheel of blades that circle around their middle.
struct LevelWindBladeData : LevelObjectData {
	LevelWindBladeData() = default;
	explicit LevelWindBladeData(pugi::xml_node element);

	// The radius of the blades' orbit, in board units.
	float size = 1.5f;
	float angle = 0.f;
	int bladeCount = 5;
	MoveableRotateType rotateType = MoveableRotateType::DoNotRotate;

	std::string GetXMLString(bool forLevelEditor = false) const;
	bool operator==(const LevelWindBladeData &) const = default;
};
