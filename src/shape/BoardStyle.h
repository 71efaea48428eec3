#pragma once

#include <vector>

#include "core/GameTypes.h"
#include "level/ShapeSettingsData.h"

// What a board is made of and painted with: the game's settings for it, and the player's.
struct BoardStyle {
	ShapeSettingsData preset;
	std::vector<DecalData> shapeDecals;
	std::vector<DecalData> shapeBorders;
	QualityLevelSettings quality{QualityLevel::High, QualityLevel::High, QualityLevel::High};
	LevelMode levelMode = LevelMode::Casual;
};
