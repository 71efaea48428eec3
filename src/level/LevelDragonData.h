#pragma once

#include "level/LevelObjectData.h"

// A dragon that winds its way through the stage.
struct LevelDragonData : LevelObjectData {
	LevelDragonData() = default;
	explicit LevelDragonData(pugi::xml_node element);

	// The direction of travel.
	float angle = 0.f;

	std::string GetXMLString(bool forLevelEditor = false) const;
	bool operator==(const LevelDragonData &) const = default;
};
