#pragma once

#include <string>

#include <pugixml.hpp>

#include "core/GameTypes.h"

// A pack of coins in the store. Hard coins are sold for money, soft coins for hard ones.
struct StoreCoinPack {
	StoreCoinPack() = default;
	StoreCoinPack(CoinType coinType, pugi::xml_node element);

	CoinType coinType = CoinType::Hard;
	// For hard coins also the product's id in the shop that takes the money.
	std::string id;
	std::string name;
	std::string spriteName;
	int amount = 0;
	// In hard coins.
	int cost = 0;
};
