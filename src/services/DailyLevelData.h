#pragma once

#include <cstdint>
#include <string>

// The back end's answer to a daily challenge that the game proposed.
struct DailyLevelData {
	std::string dailyLevelId;
	// The ids of the levels, in a comma list.
	std::string dailyLevelDescription;
	// See DailyChallengeReward.
	std::string rewardString;
	// GMT seconds.
	int64_t expireDateTime = 0;
	int64_t secondsLeft = 0;
	bool accepted = false;
};
