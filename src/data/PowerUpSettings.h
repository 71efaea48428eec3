#pragma once

#include <pugixml.hpp>

// How bonuses, boosters and the Buddha are tuned. A limit of 0 or less is none.
struct PowerUpSettings {
	PowerUpSettings() = default;
	explicit PowerUpSettings(pugi::xml_node element);

	// Missed bonuses before the player is reminded to touch them, and before that is taught again.
	int bonusMissCountForTouchReminder = 0;
	int bonusMissCountForResetTouchTutorial = 0;
	// Both only above this level.
	int bonusTouchReminderLevelLimit = 0;
	int bonusTouchReminderMaxStartCountForNewUnlockedBonus = 0;
	// A new bonus is taught while the player has at most so many.
	int bonusTutorialMaxRestartCountForNewUnlockedBonus = 0;
	int bombBoosterMaxUseCountInLevel = 0;
	int bombBoosterNeededMinStarCount = 0;
	int shieldBoosterMaxUseCountSameTime = 0;
	// Over so many uses the Buddha's time shrinks to its shortest.
	int buddhaBonusExtendedDurationMaxUseCount = 0;
	// Seconds that a slice wins back for the whole board, and the most that one can.
	float buddhaBonusShapeSlicePercentFactor = 0.f;
	float buddhaBonusMaxGainedTimeWhenSlice = 0.f;
	// Seconds won back that start the zen mode, and its length.
	float buddhaBonusGainTimeToStartZenMode = 0.f;
	float buddhaBonusZenModeDuration = 0.f;
};
