#pragma once

#include <string>

#include "core/GameTypes.h"

class DataManager;

// What a map has to show when the player comes to it: chests, gifts, roadblocks and levels that opened meanwhile, and
// where the player goes from there. The map plays it in the order in which the fields stand here. Texts are empty, and
// numbers 0, where there is nothing to show.
struct MapPlan {
	// The level whose chest opens.
	int openedChest = 0;
	// Timed rewards, by their ids: the one that appears, and the one that the player has reached in time.
	std::string newGift, openedGift;
	// The roadblock to look at, and the one that the player's stars have opened.
	std::string shownRoadblock, openedRoadblock;
	// The level to look at; it may lie behind a closed roadblock, which is then shown in its place.
	int shownLevel = 0;
	bool isLevelBlocked = false;
	// The level opens before the player's eyes.
	bool isLevelNew = false;
	// In the end a popup opens by itself: that of the level or of the roadblock before it.
	bool endsWithPopup = false;

	// levelToShow below 1 stands for the one to play next. levelCount is how many the map has room for.
	static MapPlan Make(DataManager &data, const std::string &levelSetName, LevelMode levelMode, int levelToShow,
		bool allowPopup, int levelCount);

	// The nearest roadblock before the level; empty for none.
	static std::string BlockingRoadblockId(int level);
	// Sets without roadblocks are open all through.
	static bool IsLevelBlockedByRoadblock(
		const DataManager &data, const std::string &levelSetName, LevelMode levelMode, int level);
	// The reward that lies in a level's chest. Empty where an event has none.
	static std::string ChestId(
		const DataManager &data, const std::string &levelSetName, LevelMode levelMode, int level);
};
