/*
 * Splits the outline into triangles once, so that each Pick only has to choose a random point in
 * them.
 */
#include "board/SurfacePlaces.h"

#include "core/Math.h"

SurfacePlaces::SurfacePlaces(const std::vector<ShapePoint> &outline, float z) : area(Math::ShapeArea(outline))
{
	Math::Triangulate(outline, corners, triangles, z);
}

vec3 SurfacePlaces::Pick() const
{
	return Math::GetRandomPointInPolygon(triangles, corners);
}
