#pragma once

#include <array>
#include <vector>

#include "level/LevelBonusData.h"
#include "level/LevelBossData.h"
#include "level/LevelDeathRingData.h"
#include "level/LevelDeathStickData.h"
#include "level/LevelDragonData.h"
#include "level/LevelEditorSettings.h"
#include "level/LevelElectricPodData.h"
#include "level/LevelFlamethrowerData.h"
#include "level/LevelObstacleData.h"
#include "level/LevelShapeData.h"
#include "level/LevelStarData.h"
#include "level/LevelWindBladeData.h"

// One board to cut down, with everything that stands and moves on it.
struct LevelStageData {
	LevelStageData() = default;
	explicit LevelStageData(pugi::xml_node element);

	GameMode gameMode = GameMode::Standard;
	// How many slashes the player has in the Ninja mode; 0 for any number.
	int slashCount = 0;
	// The share of the board that must remain, by level mode. 0 for the Ninja mode: as in Casual.
	std::array<float, 2> targetPercents{LevelEditorSettings::defaultShapeTargetPercent, 0.f};
	// Board units and degrees per second; 0 or less leaves the speed to the game settings.
	float ironObstacleSpeed = -1.f;
	float ironObstacleRotationSpeed = -1.f;
	float flatIronObstacleSpeed = -1.f;
	float flatIronObstacleRotationSpeed = -1.f;
	float woodObstacleSpeed = -1.f;
	float woodObstacleRotationSpeed = -1.f;
	LevelShapeData shape;
	LevelBossData boss;
	std::vector<LevelBonusData> bonuses;
	// By level mode; an empty list for the Ninja mode: as in Casual.
	std::array<std::vector<LevelStarData>, 2> stars;
	std::vector<LevelObstacleData> obstacles;
	std::vector<LevelElectricPodData> electricPods;
	std::vector<LevelFlamethrowerData> flamethrowers;
	std::vector<LevelWindBladeData> windBlades;
	std::vector<LevelDeathRingData> deathRings;
	std::vector<LevelDeathStickData> deathSticks;
	std::vector<LevelDragonData> dragons;

	// The share of the board that remains when the stage is won. Against a boss it follows from his hit points.
	float GetTargetPercent(LevelMode levelMode) const;
	float GetShapeTargetPercentage(LevelMode levelMode) const;
	const std::vector<LevelStarData> &GetStars(LevelMode levelMode) const;
	// Whether anything on the stage can burn, so that the dragon's breath is of use.
	bool HasFireObstacle() const;
	std::string GetXMLString(bool forLevelEditor = false) const;
	bool operator==(const LevelStageData &) const = default;
};
