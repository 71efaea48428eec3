#pragma once

#include <cstdint>
#include <string>

// What happened to a level that is reported to the back end.
enum class ReportLevelEventType { Start, Fail, Complete, Quit, VGoodPurchased = 5 };

// How the back end wants the next level to begin.
struct LevelStartParameters {
	std::string levelMode;
	int levelNumber = 0;
	// The booster to remind the player of after so many lost stages; empty for none.
	std::string powerUpToRemind{};
	int64_t damageToRemindPowerUp = 0;
	std::string offerKey{};
	std::string offerPlace{};
	bool showOffer = false;
};
