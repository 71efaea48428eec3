#pragma once

#include "core/GameTypes.h"
#include "engine/render/Label.h"

// The two lines on the calendar sheet that stands for the daily challenge. They tell whose challenge it is.
class DailyChallengeImage : public Component {
public:
	static void Describe(Description<DailyChallengeImage> &d);

	void Init(LevelMode levelMode);

private:
	Ref<Label> label1, label2;
};
