/*
 * Moves a body of the trial by small time steps, in one of two ways that are settled when it is
 * built. With a path, its place is worked out from a clock that runs forward or backward; without
 * one, it drifts by its velocity and is mirrored at what it touches. The path is only pointed to,
 * so the level data has to outlive the mover.
 */
#include "level/authoring/TrialMover.h"

#include <cmath>

#include "core/Math.h"
#include "level/authoring/StageCheck.h"

namespace {

void Bounce(TrialMover &mover, vec2 push)
{
	// The push is subtracted, so it has to point into the obstacle. One of length zero leaves the
	// velocity alone, as it has no direction to mirror at.
	mover.position -= push;
	const float length = glm::length(push);
	if(length > 0.f)
		mover.velocity = glm::reflect(mover.velocity, push / length);
}

}

TrialMover::TrialMover(const LevelObjectData &data, float radius, float speed, float heading)
	: position(data.position), radius(radius)
{
	if(!data.pathData.IsPath()) {
		velocity = Math::RotateVector(vec2(speed, 0.f), heading);
		return;
	}
	path = &data.pathData;
	// At least .1 seconds, so that PointOnPath never divides by zero on a path without length.
	duration = std::max(Math::LineLength(path->points) / speed, .1f);
	time = path->positionOnPath * duration;
}

// Open paths run back and forth and slow down at their ends.
vec2 TrialMover::PointOnPath(float time) const
{
	// An open path needs two shares for a round, there and back: .5 and 1.5 both give its middle,
	// since the cosine falls and rises again.
	const float round = path->closed ? 1.f : 2.f;
	float share = time / duration;
	// Brings negative times into the round as well, which come up when the direction is -1: on a
	// closed path -.25 becomes .75.
	share -= round * std::floor(share / round);
	if(!path->closed)
		share = (1.f - std::cos(share * Math::PI)) / 2.f;
	return path->spline ? vec2(Math::PointOnSpline(path->points, share))
						: vec2(Math::PointOnLine(path->points, Math::LineLength(path->points), share));
}

void TrialMover::Advance(float delta, std::span<const ShapePoint> board, std::span<const std::vector<ShapePoint>> slabs)
{
	if(path) {
		// Where a cut has taken the way, it turns round.
		const vec2 next = PointOnPath(time + direction * delta);
		// Tested before the clock is taken over, so a blocked mover stands still for this step and
		// starts back in the next.
		if(Math::CircleCollidesSegments(board, next, radius)) {
			direction = -direction;
			return;
		}
		time += direction * delta;
		position = next;
		return;
	}
	if(velocity == vec2(0.f))
		return;
	position += velocity * delta;
	float distance = 0.f;
	vec2 push(0.f);
	if(Math::CircleSegmentIntersectionVector(board, true, position, radius, distance, push))
		Bounce(*this, push);
	distance = 0.f;
	push = vec2(0.f);
	bool isHit = false;
	// The slabs share one push, so that touching two of them at once still makes one bounce.
	for(const auto &slab : slabs)
		isHit |= Math::CircleSegmentIntersectionVector(slab, false, position, radius, distance, push);
	if(isHit)
		Bounce(*this, push);
}

void TrialMover::AdvanceOverScreen(float delta)
{
	if(path)
		return Advance(delta, {});
	position += velocity * delta;
	for(int axis : {0, 1}) {
		// Turns only what is heading outward; one that is still beyond the edge a step later is
		// not turned back again.
		if((position[axis] - radius < StageCheck::SCREEN_MIN[axis] && velocity[axis] < 0.f) ||
			(position[axis] + radius > StageCheck::SCREEN_MAX[axis] && velocity[axis] > 0.f))
			velocity[axis] = -velocity[axis];
	}
}
