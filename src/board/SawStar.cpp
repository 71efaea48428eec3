/*
 * Whirls a blade around a star: the logic step adds up spin and angle, the transform step shows
 * the angle.
 */
#include "board/SawStar.h"

#include <algorithm>

namespace {

constexpr float MOST_SPIN = 400.f;
constexpr float SPIN_CHANGE = 15.f; // a frame

}

void SawStar::Describe(Description<SawStar> &d)
{
	d.Base<Star>();
	d.Field("blade", &SawStar::blade);
}

void SawStar::UpdateLogic(float delta)
{
	Star::UpdateLogic(delta);
	if(!isMoving())
		return;
	const float target = hasPath() && run.direction == Direction::Reverse ? MOST_SPIN : -MOST_SPIN;
	// Not scaled by delta: turning from -400 to 400 takes 54 calls.
	spin += std::clamp(target - spin, -SPIN_CHANGE, SPIN_CHANGE);
	bladeAngle += spin * delta;
}

void SawStar::UpdateTransform(float delta)
{
	Star::UpdateTransform(delta);
	blade->SetAngle(bladeAngle);
}
