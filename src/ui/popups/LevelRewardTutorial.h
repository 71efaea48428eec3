#pragma once

#include "engine/scene/Describe.h"

// Shows how a reward is opened, and tells its receiver when that has been seen.
class LevelRewardTutorial : public Component {
public:
	static void Describe(Description<LevelRewardTutorial> &d);

private:
	// The last event of its clip.
	void OnAnimDidFinish();

	Ref<Object> onAnimCompleteReceiverObject;
};
