#pragma once

#include "engine/render/Label.h"
#include "engine/scene/Sequence.h"

// The power of a streak that strengthens the first slash of a level. While it waits for that slash, a banner says so.
class StreakPowerController : public Component {
public:
	static void Describe(Description<StreakPowerController> &d);

	// The banner appears after the delay, if the slash has not come by then.
	void StartStreakPower(float delay);
	void StopStreakPower();
	bool isSlashTwoXActive() const { return isActive; }

private:
	void ShowBanner();

	bool isActive = false;
	Ref<Object> banner;
	// What it is, and what gave it.
	Ref<Label> mainLabel, streakPowerLabel;
	Sequence waiting, showing;
};
