#include "play/SlashPush.h"

#include <cmath>

#include "core/Math.h"
#include "core/Utils.h"

namespace {

// Impulses on a body of mass 1, at the least and the greatest power.
constexpr vec3 FORCE_MIN(0.f, 1.6f, -.4f), FORCE_MAX(4.f, 5.6f, -1.6f);
constexpr float FORCE_X_LIMIT = 2.4f;
constexpr vec3 TORQUE_MAX(.8f, 1.2f, 1.2f);

// The jump of pieces below the cut.
constexpr vec3 JUMP(0.f, 0.f, -.5f);

}

BoundaryShape::Push RemovedShapeForce(vec2 point1, vec2 point2, float power, std::span<const ShapePoint> removedPoints)
{
	const vec2 way = point2 - point1, direction = glm::length(way) > 1e-5f ? glm::normalize(way) : vec2(0.f);
	const bool rises = (way.x >= 0.f) == (way.y >= 0.f);
	// At right angles to the cut, upwards.
	const vec2 up(rises ? -std::abs(direction.y) : std::abs(direction.y), std::abs(direction.x));
	const float steepness = glm::degrees(std::atan2(up.y, up.x)); // 90 for a level cut
	const bool isBelow = glm::dot(Math::GetShapeCenter(removedPoints) - point1, up) < 0.f;

	const auto forceX = [](float share) {
		return glm::clamp(FORCE_MIN.x + share * (FORCE_MAX.x - FORCE_MIN.x), -FORCE_X_LIMIT, FORCE_X_LIMIT);
	};
	vec3 force(0.f, 0.f, Random::Range(FORCE_MAX.z, FORCE_MIN.z) * (isBelow ? .75f : 1.f));
	vec3 turn(1.f, 0.f, up.y);
	if(!isBelow || steepness < 30.f || steepness > 150.f) {
		force.x = forceX(isBelow ? -up.x : up.x) * power;
		force.y = FORCE_MIN.y + up.y * (FORCE_MAX.y - FORCE_MIN.y) * power;
	} else if(steepness < 80.f || steepness > 100.f) {
		// It slides off along the cut.
		force.x = forceX(steepness < 90.f ? -up.y : up.y) * power * 1.5f;
		force.y = FORCE_MIN.y + std::abs(up.x) * FORCE_MAX.y * power;
		turn.z = 0.f;
	} else {
		// It must not hide what is above the cut.
		force.y = (FORCE_MIN.y + up.y * FORCE_MAX.y * power) * .1f;
		turn = vec3(.5f * Utils::PlusOrMinus(), 2.f * up.x, 0.f);
	}

	vec3 torque = turn * TORQUE_MAX * power;
	if(point1.y >= point2.y)
		torque.x = -torque.x;
	if(way.x > 0.f)
		torque.y = -torque.y;
	return {force, torque, isBelow ? JUMP : vec3(0.f)};
}
