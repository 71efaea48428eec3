/*
 * Places a slanted ribbon, keeps it fluttering and moves it along its slant.
 */
#include "play/LevelCompleteFlag.h"

#include <cmath>

#include "core/Config.h"
#include "engine/base/Random.h"
#include "engine/scene/Object.h"
#include "engine/scene/Sequence.h"

void LevelCompleteFlag::Init(vec3 position, float angle)
{
	const float radian = glm::radians(angle);
	// Both slants lead downwards: 5 degrees gives about (-1, -.09), to the left, and -2 gives
	// about (1, -.03), to the right.
	direction = vec2(-std::cos(radian), -std::sin(radian)) * (angle < 0.f ? -1.f : 1.f);
	Owner().SetPosition(position);
	Owner().SetAngle(angle);
	Sequence(this)
		.To(ScaleOf(Owner()), vec3(1.f, .95f, 1.f), Random::Range(.75f, 1.4f))
		.Ease(Ease::InOutSine)
		.Loop(-1, Sequence::Repeat::BackAndForth)
		.Id(Config::tweenIdGame);
}

void LevelCompleteFlag::Move(float distance)
{
	Owner().SetPosition(Owner().Position() + vec3(direction * distance, 0.f));
}
