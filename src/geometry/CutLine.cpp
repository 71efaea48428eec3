/*
 * Gives a cut's unit direction, zero when both ends coincide, and its right-hand perpendicular.
 */
#include "geometry/CutLine.h"

vec2 CutLine::Direction() const
{
	const vec2 way = end - start;
	const float length = glm::length(way);
	return length > 0.f ? way / length : vec2(0.f);
}

vec2 CutLine::TowardsRemaining() const
{
	const vec2 direction = Direction();
	return vec2(direction.y, -direction.x);
}
