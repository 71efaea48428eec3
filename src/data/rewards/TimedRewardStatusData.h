#pragma once

#include <cstdint>
#include <string>

#include "engine/base/NamedEnum.h"

// Where the player stands with a timed reward. NotSetted: it can be seen, but its time does not run yet. Unlocked: its
// level was reached in time, and it waits to be taken.
NAMED_ENUM(TimedRewardStatus, NotSetted, Running, Expired, Unlocked, Collected)

// The player's progress with one timed reward of the map.
struct TimedRewardStatusData {
	std::string id;
	// GMT seconds; 0 before the time runs.
	int64_t startTime = 0;
	TimedRewardStatus status = TimedRewardStatus::NotSetted;

	// NotSetted for a text that is no status.
	static TimedRewardStatus GetRewardStatus(std::string_view text)
	{
		return ParseEnum<TimedRewardStatus>(text).value_or(TimedRewardStatus::NotSetted);
	}
};
