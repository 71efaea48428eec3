/*
 * Builds outlines as plain corner lists, with circles approximated by 32 corners.
 */
#include "board/HitShape.h"

#include "core/Math.h"

namespace {

constexpr int CIRCLE_CORNERS = 32;

}

HitShape HitShape::Circle(vec2 center, float radius, Color color)
{
	HitShape shape{{}, color};
	// Corner 8 lies at 360 * 8 / 32 = 90 degrees; the first isn't repeated at the end.
	for(int i = 0; i < CIRCLE_CORNERS; ++i)
		shape.corners.push_back(center + Math::RotateVector(vec2(radius, 0.f), 360.f * float(i) / CIRCLE_CORNERS));
	return shape;
}

HitShape HitShape::Polygon(std::span<const ShapePoint> corners)
{
	HitShape shape;
	for(const ShapePoint &corner : corners)
		shape.corners.push_back(corner.ToVector2());
	return shape;
}
