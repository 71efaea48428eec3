/*
 * Measures and compares crossings by x and y alone; the corner, type and index matter here just
 * for the text that ToString builds.
 */
#include "core/IntersectionPoint.h"

#include <cmath>

#include "core/Math.h"
#include "core/Utils.h"

std::string IntersectionPoint::ToString() const
{
	return "x: " + Utils::ConvertToString(x) + " y: " + Utils::ConvertToString(y) +
		   " - ox: " + Utils::ConvertToString(ox) + " oy: " + Utils::ConvertToString(oy) +
		   " - index: " + std::to_string(index) + " - type: " + std::string(NameOf(type));
}

bool IntersectionPoint::EqualToPoint(const IntersectionPoint &a, const IntersectionPoint &b)
{
	return a.x == b.x && a.y == b.y;
}

float IntersectionPoint::Distance(const IntersectionPoint &a, const IntersectionPoint &b)
{
	return std::sqrt(DistanceSquared(a, b));
}

// Spares the square root where distances are merely compared: (0, 0) and (3, 4) give 25, while
// Distance gives 5.
float IntersectionPoint::DistanceSquared(const IntersectionPoint &a, const IntersectionPoint &b)
{
	return Math::DistanceSquared(a.ToVector2(), b.ToVector2());
}
