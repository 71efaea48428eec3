#pragma once

#include <string>
#include <string_view>

// What the back end on the device remembers about the player. The saved game keeps it as a JSON text.
struct BackEndData {
	struct SpecialOfferTracker {
		int numShown = 0;
		int numBought = 0;
	};

	// Levels failed or quit since the last one won, by mode.
	int failsInCurrentCasualLevel = 0;
	int failsInCurrentNinjaLevel = 0;
	// The same since the player was last reminded of a booster, and since one was used.
	int failSinceLastBoosterReminder = 0;
	int failsSinceLastBoosterUse = 0;
	// Visits to the store since the last starter pack was offered.
	int numStoreOpens = 0;
	SpecialOfferTracker starterPackTracker;
	SpecialOfferTracker specialPackTracker;
	SpecialOfferTracker premiumPackTracker;

	std::string ToJson() const;
	// What the text does not hold stays 0.
	static BackEndData FromJson(std::string_view text);
};
