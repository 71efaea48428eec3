#pragma once

#include <cstdint>
#include <string>

#include "core/GameTypes.h"
#include "engine/base/Vectors.h"

// Where a slash crosses an edge of an outline, in board units.
struct IntersectionPoint {
	float x = 0.f;
	float y = 0.f;
	// The corner where the crossed edge starts.
	float ox = 0.f;
	float oy = 0.f;
	ShapePointType type = ShapePointType::Normal;
	// The index of that corner; -1 means that there is no crossing.
	int32_t index = -1;

	static const IntersectionPoint zero;

	vec2 ToVector2() const { return vec2(x, y); }
	std::string ToString() const;

	// Whether both lie at exactly the same place, whatever edge they are on.
	static bool EqualToPoint(const IntersectionPoint &a, const IntersectionPoint &b);
	static float Distance(const IntersectionPoint &a, const IntersectionPoint &b);
	static float DistanceSquared(const IntersectionPoint &a, const IntersectionPoint &b);
};

inline constexpr IntersectionPoint IntersectionPoint::zero{};
