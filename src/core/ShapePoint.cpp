/*
 * Moves, scales, turns and measures outline corners: the arithmetic touches only x and y, and each
 * new point carries over type, index and cut, so a transformed outline still knows which edges a
 * cut made.
 */
#include "core/ShapePoint.h"

#include <cmath>

#include "core/Math.h"
#include "core/Utils.h"

std::string ShapePoint::ToString() const
{
	return "x: " + Utils::ConvertToString(x) + " y: " + Utils::ConvertToString(y) +
		   " - index: " + std::to_string(index) + " - cut: " + std::to_string(cut) +
		   " - type: " + std::string(NameOf(type));
}

ShapePoint ShapePoint::Rotate(const ShapePoint &point, float angle)
{
	const vec2 turned = Math::RotateVector(point.ToVector2(), angle);
	// The braces fill the members in the order ShapePoint declares them; index and cut are both
	// int32_t, so swapping them would still compile.
	return {turned.x, turned.y, point.type, point.index, point.cut};
}

float ShapePoint::Distance(const ShapePoint &a, const ShapePoint &b)
{
	// Where distances are only compared, DistanceSquared gives the same order without the root.
	return std::sqrt(DistanceSquared(a, b));
}

float ShapePoint::DistanceSquared(const ShapePoint &a, const ShapePoint &b)
{
	return Math::DistanceSquared(a.ToVector2(), b.ToVector2());
}

float ShapePoint::DistanceSquared(const ShapePoint &a, vec2 b)
{
	return Math::DistanceSquared(a.ToVector2(), b);
}

ShapePoint operator+(const ShapePoint &point, vec2 move)
{
	return {point.x + move.x, point.y + move.y, point.type, point.index, point.cut};
}

ShapePoint operator-(const ShapePoint &point, vec2 move)
{
	return point + -move;
}

ShapePoint operator*(const ShapePoint &point, float factor)
{
	return {point.x * factor, point.y * factor, point.type, point.index, point.cut};
}

ShapePoint operator*(float factor, const ShapePoint &point)
{
	return point * factor;
}

ShapePoint operator/(const ShapePoint &point, float divisor)
{
	return {point.x / divisor, point.y / divisor, point.type, point.index, point.cut};
}

ShapePoint operator-(const ShapePoint &point)
{
	return {-point.x, -point.y, point.type, point.index, point.cut};
}
