#pragma once

#include <algorithm>

// The player's best result on one level.
struct LevelProgressData {
	int stars = 0;
	int score = 0;

	// Keep the better of each.
	void Change(int aStar, int aScore)
	{
		stars = std::max(stars, aStar);
		score = std::max(score, aScore);
	}
	bool operator==(const LevelProgressData &) const = default;
};
