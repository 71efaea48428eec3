#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "services/AdLocation.h"
#include "services/HandShakeData.h"
#include "services/ServerData.h"
#include "services/StoreBadge.h"

// Why the back end refused.
enum class BEErrorType { None, MissingHCost, NotEnoughHardCoins, Empty };

// What holds for this run of the game. A field without a value leaves things as they are.
struct BESessionData {
	// By the names of the places.
	std::optional<std::map<std::string, AdLocation>> adLocations;
	std::optional<bool> adsDisabled;
	// Of the main set, in the Casual mode.
	std::optional<int> minLevelForAds;
	std::optional<int> minSecondsBetweenAds;
	std::optional<std::vector<StoreBadge>> discountBadges;
	std::optional<std::vector<StoreBadge>> infoBadges;
};

// An answer of the back end.
struct BEResponse {
	bool isSuccess = false;
	BEErrorType errorType = BEErrorType::None;
	std::optional<ServerData> serverData;
	std::optional<BESessionData> sessionData;
	std::optional<HandShakeData> handShakeData;

	// Answers that change nothing for the player of that id.
	static BEResponse EmptySuccess(const std::string &playerId);
	static BEResponse EmptyFail(const std::string &playerId);
};
