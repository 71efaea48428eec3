#pragma once

#include <algorithm>
#include <cstdint>

#include "core/Utils.h"

// Counts the seconds of something that can be interrupted, by the device's clock.
class PlayClock {
public:
	// From 0, running or not.
	void Reset(bool run)
	{
		counted = taken = 0;
		isRunning = run;
		runningSince = Utils::GetGMTInSeconds();
	}
	void Stop()
	{
		counted = Seconds();
		isRunning = false;
	}
	void Continue()
	{
		counted = Seconds();
		isRunning = true;
		runningSince = Utils::GetGMTInSeconds();
	}

	int64_t Seconds() const
	{
		// The player may set the device's clock back.
		return counted + (isRunning ? std::max<int64_t>(Utils::GetGMTInSeconds() - runningSince, 0) : 0);
	}
	// The seconds since the last call, so that sums count none of them twice.
	int64_t TakeSeconds()
	{
		const int64_t before = taken;
		taken = std::max(Seconds(), before);
		return taken - before;
	}

private:
	int64_t counted = 0;
	int64_t taken = 0;
	bool isRunning = false;
	int64_t runningSince = 0; // GMT
};
