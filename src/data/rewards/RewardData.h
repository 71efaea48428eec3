#pragma once

#include <cstdint>
#include <string>

#include <pugixml.hpp>

#include "core/GameTypes.h"
#include "core/NameTable.h"

// What a player can be given once: coins, and items by their keys.
struct RewardData {
	RewardData() = default;
	// Throws FormatError for a number that is none.
	explicit RewardData(pugi::xml_node element);

	// Its trailing number, if it has one, counts rewards of a kind; see RewardManager.
	std::string id;
	int hardCoin = 0;
	int softCoin = 0;
	NameCounts vGoods;
	// Only one of the goods is given; which one is drawn when the player is shown the reward.
	bool isVGoodsRandom = false;
};

// A reward that lies on a level of the map. It shows when triggerLevel is won, and must be reached in time.
struct TimedRewardData : RewardData {
	TimedRewardData() = default;
	explicit TimedRewardData(pugi::xml_node element);

	int level = 0;
	LevelMode levelMode = LevelMode::Casual;
	int triggerLevel = 0;
	// Seconds.
	int64_t duration = 0;
};

// The goods of a reward: "key,count,key,count,...". Of several lists, the last one that holds any counts. Throws
// FormatError when something is missing.
NameCounts ReadGoods(pugi::xml_node reward);
