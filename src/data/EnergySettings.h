#pragma once

#include <string>

#include <pugixml.hpp>

namespace Energy {

// The good that makes energy endless.
inline const std::string INFINITE_ENERGY_KEY = "InfiniteEnergy";

}

// Around the energy that starting levels takes: the videos that refill it, and the reminder that it is full.
struct EnergySettings {
	EnergySettings() = default;
	explicit EnergySettings(pugi::xml_node element);

	int inLevelEnergyUnit = 0;
	// So many videos within so many seconds.
	int refillVideoMaxWatchCount = 0;
	int refillVideoSecondsBetweenWatch = 0;
	// 0..1
	float refillVideoOfferAppearChance = 0.f;
	int minEnergyCountForCallBackNotification = 0;
	int legacyLevelFailedEnergyCost = 1;
};
