#pragma once

#include <string>

#include "core/GameTypes.h"

// A bonus that a good slash may throw up on a stage.
struct LevelBonusData {
	BonusType type = BonusType::None;
	// The share that a slash must cut off for it.
	float percentage = 0.f;
	// Only enabled bonuses are offered, and written.
	bool enabled = true;

	// "type,percentage".
	std::string GetXMLString() const;
	bool operator==(const LevelBonusData &) const = default;
};
