#pragma once

#include <string>
#include <vector>

#include <pugixml.hpp>

#include "core/GameTypes.h"

// The good that keeps adverts away.
inline const std::string NO_ADS_KEY = "NoAds";

// A bundle in the store: hard coins, boosters and goods for one price.
struct StoreOfferPack {
	enum class VGoodType { NONE, INFINITE_ENERGY, NO_ADS };
	enum class PackColor { Blue, Yellow, Green };
	struct OfferPackBooster {
		BoosterType type = BoosterType::None;
		int count = 0;
	};
	struct OfferPackVGoods {
		VGoodType type = VGoodType::NONE;
		int count = 0;
	};

	StoreOfferPack() = default;
	explicit StoreOfferPack(pugi::xml_node element);

	// The good of that type; one of type NONE when the pack has none.
	OfferPackVGoods GetVGood(VGoodType type) const;

	std::string id;
	// Terms of the languages.
	std::string name;
	std::string title;
	std::string buttonTitle;
	std::string sloganForDiscount;
	// The product's ids in the shop that takes the money.
	std::string iapKey;
	std::string iapKeyForDiscount;
	int discountPercentage = 0;
	PackColor colorSet = PackColor::Blue;
	// "INFINITE_ENERGY", "NO_ADS", "POWER_UPS" and "COINS", in the order in which they are shown.
	std::vector<std::string> itemDisplayOrder;
	int hardCoinCount = 0;
	std::vector<OfferPackBooster> boosters;
	std::vector<OfferPackVGoods> vGoods;
	// In the store only while it is a special offer.
	bool hidden = false;
};
