#pragma once

#include <cstdint>
#include <string>

// A special event as the back end announced it to the player.
struct SpecialEventUserData {
	std::string eventName;
	// Where its levels and map were loaded from; empty before that.
	std::string url;
	int version = 0;
	int requiredLevelStars = 0;
	// GMT seconds; 0 for an open side.
	int64_t startTime = 0;
	int64_t endTime = 0;
};
