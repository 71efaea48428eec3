#pragma once

#include "core/GameTypes.h"
#include "level/LevelObjectData.h"

// An enemy of a stage. It drifts over the board from where it starts, or follows its path.
struct LevelStarData : LevelObjectData {
	LevelStarData() = default;
	explicit LevelStarData(pugi::xml_node element);

	StarType type = StarType::None;
	StartAngleType angleType = StartAngleType::Random;
	// The direction for Particular, the width of the range for Range; degrees.
	float angle = 0.f;
	// Where the range starts.
	float angleStart = 0.f;

	// Whether both stand for the same enemy; what their kind of start does not use is not compared.
	bool IsEqual(const LevelStarData &star) const;
	std::string GetXMLString(bool forLevelEditor = false) const;
	bool operator==(const LevelStarData &) const = default;
};
