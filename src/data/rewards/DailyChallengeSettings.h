#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include <pugixml.hpp>

#include "core/NameTable.h"

// What the game settings say about the daily challenge.
struct DailyChallengeSettings {
	DailyChallengeSettings() = default;
	explicit DailyChallengeSettings(pugi::xml_node element);

	int requiredLevelStars = 0;
	// No new attempt begins in the last so many seconds of a day.
	int64_t gapForNewLevelsInSeconds = 0;
	// One of them is drawn for each challenge; see DailyChallengeReward.
	std::vector<std::string> rewardsInXML;
};

// What the player gets for all parts of a daily challenge, read from its XML text.
struct DailyChallengeReward {
	DailyChallengeReward() = default;
	// Throws FormatError for a text that is no reward. An empty one gives nothing.
	explicit DailyChallengeReward(const std::string &xml);

	int hardCoinCount = 0;
	int softCoinCount = 0;
	NameCounts vGoods;
};
