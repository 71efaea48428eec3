#pragma once

#include <string>
#include <vector>

#include <pugixml.hpp>

#include "core/GameTypes.h"
#include "data/NamedValues.h"

// How a boss fights at one of his levels. The lists have one value for each of his moods, calm to furious.
struct BossSettings {
	BossSettings() = default;
	explicit BossSettings(pugi::xml_node element);

	// 100 are the whole board.
	float hitPoint = 0.f;
	// Seconds between his attacks.
	std::vector<float> actionTimeMin;
	std::vector<float> actionTimeMax;
	// The chance that a change of mood makes him attack at once.
	std::vector<float> actionOnceRatio;
	// What only this kind of boss needs, such as "smokeDur".
	NamedValues other;
};

// What the game settings say about a boss.
struct BossData {
	BossData() = default;
	explicit BossData(pugi::xml_node element);

	BossType type = BossType::None;
	std::string name;
	// Level 1 first.
	std::vector<BossSettings> settings;

	// Beyond the last level, the last one's.
	const BossSettings &GetBossSettings(int bossLevel) const;
};

// A stronger sword for a boss fight. The first one in the settings is the plain sword.
struct BossBoosterData {
	BossBoosterData() = default;
	explicit BossBoosterData(pugi::xml_node element);

	std::string key;
	// 0 or less for free.
	int cost = 0;
	CoinType coinType = CoinType::Soft;
	// What a cut of the whole board would take from the boss.
	float power = 0.f;
};

struct BossBoosterSettings {
	// Swords to lose before the player is offered a stronger one again.
	int snoozeCountAfterDismiss = 0;
};
