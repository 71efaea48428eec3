#pragma once

#include <optional>
#include <string>
#include <vector>

#include "level/LevelStageData.h"

// One level: the stages that are played one after the other, and how the score is told.
struct LevelData {
	LevelData() = default;
	explicit LevelData(int id) : id(id) {}
	explicit LevelData(pugi::xml_node element);

	// For the tools alone.
	std::string name;
	int id = 0;
	// Which level set's background and board look (see SetSettingsData).
	int setId = 0;
	// The part of the daily challenge that the level may be drawn for: 0, 1 or 2.
	int dcPartId = 0;
	std::optional<float> scoreDifficultyModifier;
	std::optional<int> threeStarScore;
	// The stars that a player gets at least; 1 when absent.
	std::optional<int> minScoreStar;
	std::vector<LevelStageData> stages;
	// Left out of the game's file.
	bool isDisabled = false;

	// The boss of the level's one boss stage. None when there is no such stage, and also when there are several.
	BossType GetBossType(bool &hasContainMoreThanOneBoss) const;
	// A copy under another id and name, enabled.
	LevelData Clone(int newId) const;
	std::string GetXMLString(bool forLevelEditor = false) const;
	bool operator==(const LevelData &) const = default;
};
