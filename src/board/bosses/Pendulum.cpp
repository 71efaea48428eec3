/*
 * Simulates a weight under gravity and drag, then pulls it back to the chain's length and turns
 * the object to match.
 */
#include "board/bosses/Pendulum.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "engine/scene/Object.h"

namespace {

constexpr vec2 GRAVITY(0.f, -32.f);
constexpr float DRAG = 2.2f;

}

void Pendulum::FirstFrame()
{
	place = vec2(Owner().WorldPosition()) - vec2(0.f, length);
}

void Pendulum::LateUpdate()
{
	const float delta = Clock::Delta();
	// The speed below is divided by this time.
	if(delta <= 0.f)
		return;
	const vec2 pivot = Owner().WorldPosition(), old = place;
	speed += (GRAVITY - speed * DRAG) * delta;
	place += speed * delta;
	// The chain neither stretches nor gives way.
	const vec2 chain = place - pivot;
	const vec2 way = glm::length(chain) > 0.f ? glm::normalize(chain) : vec2(0.f, -1.f);
	place = pivot + way * length;
	// Taking the speed from the corrected path removes the part that the chain held back.
	speed = (place - old) / delta;
	// Hanging straight down gives atan2(0, 1) = 0, and pointing along +x gives a quarter turn.
	Owner().SetWorldRotation(glm::angleAxis(std::atan2(way.x, -way.y), vec3(0.f, 0.f, 1.f)));
}
