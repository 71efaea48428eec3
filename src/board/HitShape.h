#pragma once

#include <span>
#include <vector>

#include "core/ShapePoint.h"

// The outline of something that a slash can hit, in the board's space. Only those who try levels out get to see it.
struct HitShape {
	static constexpr Color HIT{1.f, .1f, .1f, 1.f}, BODY{.1f, 1.f, .2f, 1.f};

	static HitShape Circle(vec2 center, float radius, Color color = HIT);
	static HitShape Polygon(std::span<const ShapePoint> corners);

	std::vector<vec2> corners;
	Color color = HIT;
};
