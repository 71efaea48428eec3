/*
 * Shows the time left until a given end. Each Update works it out anew from the clock instead of
 * counting down, so missed frames do no harm.
 */
#include "ui/popups/OfferCountdown.h"

#include <algorithm>
#include <cstdio>

#include "core/Localization.h"
#include "core/Utils.h"

constexpr int64_t DAY = 86400;

void OfferCountdown::Describe(Description<OfferCountdown> &d)
{
	d.Field("label", &OfferCountdown::label);
}

void OfferCountdown::StartTimer(int64_t newEndTime)
{
	endTime = newEndTime;
	Owner().SetActive(true);
	// Sets the text at once, and hides the owner again if the end has already passed.
	Update();
}

void OfferCountdown::Update()
{
	const int64_t left = endTime - Utils::GetGMTInSeconds();
	label->SetText(GetText(left));
	if(left <= 0)
		Owner().SetActive(false);
}

std::string OfferCountdown::GetText(int64_t secondsLeft)
{
	const int64_t left = std::max<int64_t>(secondsLeft, 0);
	// Days are rounded down: 172800 seconds give 2 days, while 172799 still read 47 hours, 59
	// minutes and 59 seconds.
	if(left >= 2 * DAY)
		return Localization::Get("GENERAL/X_DAYS_LEFT", left / DAY);
	const auto twoDigits = [](int64_t number) {
		char text[8];
		std::snprintf(text, sizeof text, "%02d", int(number));
		return std::string(text);
	};
	const std::string minutes = twoDigits(left / 60 % 60), seconds = twoDigits(left % 60);
	// On the last two days the hours go on counting.
	return left >= 3600 ? Localization::Get("GENERAL/SHORT_TEXT_HOUR_MIN_SEC", left / 3600, minutes, seconds)
						: Localization::Get("GENERAL/SHORT_TEXT_MIN_SEC", minutes, seconds);
}
