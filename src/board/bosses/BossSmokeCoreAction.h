#pragma once

#include <functional>

#include "board/bosses/BossArena.h"
#include "engine/scene/Component.h"

// How a boss hides the board: he throws bombs onto it, and each leaves a cloud for a while.
class BossSmokeCoreAction {
public:
	// Seconds.
	float smokeDuration = 0.f;
	float smokeScale = 1.f;

	// Throw one bomb from the hand. When the last cloud is gone, the call is made, unless the thrower is gone by then.
	void ThrowSmoke(BossArena &arena, Component &thrower, Object &hand, std::function<void()> onCloudsGone);
	// All clouds have gone with the stage.
	void Reset() { smokeCount = 0; }

private:
	int smokeCount = 0; // thrown and not yet gone
};
