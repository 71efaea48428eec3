#pragma once

#include <cstdint>
#include <optional>
#include <string>

// What the back end says at the start about versions of the game and of its data. An empty text was not sent.
struct HandShakeData {
	// A newer file, and the version it holds.
	struct Download {
		std::string url;
		std::optional<int64_t> version;
	};

	bool valid = true;
	// Older versions of the game should, or must, be updated.
	std::string minWarnVersion;
	std::string minForceVersion;
	Download levels;
	Download settings;
	Download dailyLevels;
};
