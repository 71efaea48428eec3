#pragma once

#include <cstdint>
#include <string>

#include "core/GameTypes.h"
#include "engine/base/Vectors.h"

// One corner of a board outline, in board units. An outline is an array of them: edge i runs from corner i to
// corner i + 1, the last edge back to corner 0, clockwise on the screen.
struct ShapePoint {
	float x = 0.f;
	float y = 0.f;
	// What the edge that starts here is made of.
	ShapePointType type = ShapePointType::Normal;
	// The corner's place in the outline it was made for; -1 for none.
	int32_t index = -1;
	// 0 for a corner of the outline as the level defines it; else a cut made it: 1 starts and -1 ends the edge of
	// the cut, 2 lies on the edge of an earlier cut.
	int32_t cut = 0;

	static const ShapePoint zero;

	// Whether a cut made the edge that starts here.
	bool StartsCutEdge() const { return cut > 0; }
	// Whether a cut made the edge that ends here.
	bool EndsCutEdge() const { return cut == -1; }

	vec2 ToVector2() const { return vec2(x, y); }
	std::string ToString() const;

	// The point turned counter-clockwise about the origin.
	static ShapePoint Rotate(const ShapePoint &point, float angle);
	static float Distance(const ShapePoint &a, const ShapePoint &b);
	static float DistanceSquared(const ShapePoint &a, const ShapePoint &b);
	static float DistanceSquared(const ShapePoint &a, vec2 b);
};

inline constexpr ShapePoint ShapePoint::zero{};

// The point moved or scaled; type, index and cut stay.
ShapePoint operator+(const ShapePoint &point, vec2 move);
ShapePoint operator-(const ShapePoint &point, vec2 move);
ShapePoint operator*(const ShapePoint &point, float factor);
ShapePoint operator*(float factor, const ShapePoint &point);
ShapePoint operator/(const ShapePoint &point, float divisor);
ShapePoint operator-(const ShapePoint &point);
