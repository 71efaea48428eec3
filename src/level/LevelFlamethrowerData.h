#pragma once

#include "level/LevelObjectData.h"

// A nozzle that spits fire in its direction, in a rhythm of its own.
struct LevelFlamethrowerData : LevelObjectData {
	LevelFlamethrowerData() = default;
	explicit LevelFlamethrowerData(pugi::xml_node element);

	// The flame's length, in board units.
	float size = 1.5f;
	float angle = 0.f;
	MoveableRotateType rotateType = MoveableRotateType::DoNotRotate;
	// The flame's rhythm, in seconds.
	bool flameOn = false;
	float flameDelay = 0.f;
	float flameDurationOn = 0.f;
	float flameDurationOff = 0.f;

	std::string GetXMLString(bool forLevelEditor = false) const;
	bool operator==(const LevelFlamethrowerData &) const = default;
};
