#pragma once

#include <array>
#include <string>

#include "core/GameTypes.h"

namespace pugi {
class xml_node;
}

// Who the player fights on a boss stage.
struct LevelBossData {
	LevelBossData() = default;
	explicit LevelBossData(pugi::xml_node element);

	BossType type = BossType::None;
	// Which of the boss's settings in the game settings, from 1.
	int level = 1;
	// Hit points by level mode. Without any for the Ninja mode, the Casual ones hold; without those, settingsHp.
	std::array<int, 2> hps{-1, -1};
	// The hit points that the game settings give a boss of this type and level; see LevelReferences.
	float settingsHp = 0.f;

	// The hit points that the level itself gives; 0 or less for none.
	float GetBossDataHp(LevelMode levelMode) const;
	float GetBossHp(LevelMode levelMode) const;
	std::string GetXMLString(bool forLevelEditor = false) const;
	bool operator==(const LevelBossData &) const = default;
};
