#pragma once

#include <cstdint>

// When an advert may come up at one place of the game. Times are seconds.
struct AdLocation {
	// For places without times of their own.
	static inline int64_t minSecondsBetweenAds = 180;

	// An advert comes with every so many visits; 0 or less for never.
	int frequency = 0;
	// How many visits the first one takes.
	int firstShow = 0;
	// -1 for no time of its own.
	int64_t _minSeconds = -1;
	int64_t _minSecondsFromStart = -1;

	int64_t minSeconds() const { return _minSeconds > 0 ? _minSeconds : minSecondsBetweenAds; }
	int64_t minSecondsFromStart() const { return _minSecondsFromStart > 0 ? _minSecondsFromStart : minSeconds(); }
};
