#pragma once

#include <vector>

#include "core/ShapePoint.h"

// Any places on a surface with that outline, for what comes out of all of it: flames, smoke, sparks.
class SurfacePlaces {
public:
	SurfacePlaces() = default;
	SurfacePlaces(const std::vector<ShapePoint> &outline, float z);

	vec3 Pick() const;
	float Area() const { return area; }

private:
	std::vector<vec3> corners;
	std::vector<uint32_t> triangles;
	float area = 0.f;
};
