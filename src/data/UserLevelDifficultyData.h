#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include <pugixml.hpp>

#include "core/GameTypes.h"

// How a level set is made easier or harder for the player, stage by stage. Stages beyond the end of a list are like its
// last one; an empty list changes nothing.
struct UserLevelDifficultyData {
	struct BonusModifier {
		float thresholdMultiplier = 0.f;
		float weightMultiplier = 0.f;
		// 0 for no cap.
		int64_t cap = 0;
	};
	using BonusModifiers = std::map<BonusType, BonusModifier>;
	struct PhysicsModifier {
		// Of a star's hit area, and of its speed.
		float haMult = 1.f;
		float sMult = 1.f;
	};

	UserLevelDifficultyData() = default;
	UserLevelDifficultyData(std::string levelSetName, LevelMode levelMode, int level);
	// Throws FormatError for a number that is none.
	explicit UserLevelDifficultyData(pugi::xml_node element);
	void WriteTo(pugi::xml_node element) const;

	// Of the board that must remain.
	float GetShapePercentageDelta(int levelStage) const;
	// None when nothing changes.
	const BonusModifiers *GetBonusModifiers(int levelStage) const;
	PhysicsModifier GetPhysicsModifiers(int levelStage) const;

	std::string levelSetName;
	LevelMode levelMode = LevelMode::Casual;
	int level = -1;
	int difficulty = 0;
	bool keepUsingIfNoConnection = false;
	std::vector<float> shapePercentageMults;
	std::vector<BonusModifiers> bonusModifiers;
	std::vector<PhysicsModifier> physicsModifiers;
};
