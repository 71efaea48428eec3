#pragma once

#include <string>

#include "core/GameTypes.h"
#include "data/NamedValues.h"

// What an in-game item costs in coins. A cost of 0 or less cannot be bought.
struct InGameItemCost {
	CoinType coinType = CoinType::Hard;
	int cost = 0;
	// What one purchase adds.
	int itemCount = 0;
};

// How an in-game item refills by itself.
struct InGameItemTimeCost {
	// Seconds for each step, and what it adds.
	int amount = 0;
	int itemCount = 0;
	// The count up to which it refills; 0 for never.
	int maxAutoFillCount = 0;

	bool autoFillEnabled() const { return maxAutoFillCount > 0; }
};

// Everything the game settings say about an in-game item.
struct InGameItemSettings {
	InGameItemSettings() = default;
	explicit InGameItemSettings(pugi::xml_node element);

	std::string key;
	std::string name;
	InGameItemCost cost;
	// The price in special offers.
	InGameItemCost specialCost;
	InGameItemTimeCost timeCost;
	// What a new player gets.
	int firstStartAmount = 0;
	// The most that a player can hold; 0 for no limit.
	int maxAmount = 0;
	// What only this item needs, such as "extraSlashCount".
	NamedValues extraData;
};
