#pragma once

#include <vector>

#include "engine/render/Label.h"
#include "engine/scene/Animator.h"
#include "play/LevelCompleteFlag.h"

// Celebrates a won level: a ribbon zigzags down the screen, and the words drop onto it.
class LevelCompleteAnimation : public Component {
public:
	static void Describe(Description<LevelCompleteAnimation> &d);

	// Begin after so many seconds. The level's object is told "OnLevelCompleteAnimationDidFinish".
	void Play(float delay, Object &level);

protected:
	void Created() override;
	void Enabled() override;

private:
	void PlaceFlags();
	void MoveFlags(float place);
	void OnTextHitTheFloor();

	std::vector<Ref<LevelCompleteFlag>> flags;
	Ref<Label> labelLevel, labelComplete;
	Ref<Object> level;
	float totalDistance = 0.f;
	float moved = 0.f;
};
