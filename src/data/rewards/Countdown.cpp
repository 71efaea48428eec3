/*
 * Picks a localized text for a span of seconds by its size, in an exact and a rounded form.
 */
#include "data/rewards/Countdown.h"

#include "core/Localization.h"
#include "core/Utils.h"

std::string Countdown::Exact(int64_t seconds)
{
	constexpr int64_t HOUR = 3600, DAY = 24 * HOUR;
	if(seconds > DAY) {
		const Utils::DaysHoursMinutes left = Utils::GetTimeWithDay(seconds);
		return Localization::Get("GENERAL/SHORT_TEXT_DAY_HOUR_MIN_COLOR", left.days, left.hours, left.minutes);
	}
	const Utils::HoursMinutesSeconds left = Utils::GetTime(seconds);
	// A whole day is 24 hours here.
	return seconds < HOUR ? Localization::Get("GENERAL/SHORT_TEXT_MIN_SEC_COLOR", left.minutes, left.seconds)
						  : Localization::Get("GENERAL/SHORT_TEXT_HOUR_MIN_COLOR", seconds / HOUR, left.minutes);
}

std::string Countdown::Rough(int64_t seconds)
{
	const Utils::DaysHoursMinutes left = Utils::GetTimeWithDay(seconds);
	if(left.days > 1)
		return Localization::Get("GENERAL/X_DAYS", left.days);
	// From 24 hours to just under 48 the text is "24 hours".
	if(left.days == 1)
		return Localization::Get("GENERAL/X_HOURS", 24);
	if(left.hours > 0) {
		// Half an hour rounds up: 1:30 gives 2 hours, 23:40 gives 24.
		const int hours = left.hours + (left.minutes >= 30);
		return Localization::Get(hours == 1 ? "GENERAL/X_HOUR" : "GENERAL/X_HOURS", hours);
	}
	// Under an hour the minutes are shown as they come; 0 and 1 take the singular text.
	return Localization::Get(left.minutes < 2 ? "GENERAL/X_MINUTE" : "GENERAL/X_MINUTES", left.minutes);
}
