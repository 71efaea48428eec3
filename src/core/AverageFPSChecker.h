#pragma once

#include <functional>
#include <vector>

#include "engine/base/Event.h"

// Finds out how fast this device runs the game. It measures the frames of all levels played, pauses aside, and tells
// the result when the player leaves a level after two minutes of play at least.
class AverageFPSChecker {
public:
	// The callback may be called again after each later level; destroying the checker ends that.
	explicit AverageFPSChecker(std::function<void(float averageFps)> onCheck);

	// Called each frame with its length in seconds of real time.
	void Update(float realDelta);

private:
	void Report();

	// Frames that give a result worth having.
	static constexpr int ticksForAccurateFPS = 7200;

	std::function<void(float)> onCheck;
	bool isRunning = false;
	int qty = 0;
	float currentAvgFPS = 0.f;
	std::vector<Subscription> subscriptions;
};
