#pragma once

// Switches something on and off in a rhythm. Times are seconds.
struct OnOffCycle {
	bool isOn = false;
	float delay = 0.f; // before the rhythm begins
	float durationOn = 0.f;
	float durationOff = 0.f;
	float time = 0.f; // since the last switch

	// Whether it is off and switches on within so many seconds.
	bool IsAboutToStart(float seconds) const
	{
		return !isOn && durationOff > 0.f && delay + durationOff - time < seconds;
	}
	// Let time pass. Whether it switched just now. Without any duration it stays as it began.
	bool Advance(float delta)
	{
		if(delay > 0.f) {
			delay -= delta;
			return false;
		}
		if(durationOn <= 0.f && durationOff <= 0.f)
			return false;
		time += delta;
		if(time <= (isOn ? durationOn : durationOff))
			return false;
		time = 0.f;
		isOn = !isOn;
		return true;
	}
};
