#pragma once

#include <vector>

#include "core/ShapePoint.h"
#include "engine/base/MeshData.h"

// Makes the body of a bar-shaped obstacle without a board.
namespace ObstacleShapeTool {

struct Bar {
	float length = 1.f, width = .2f, height = .1f;
	// How far the upper edges are cut off, across and down.
	float radiusWidth = 0.f, radiusHeight = 0.f;
	// How the ends run, in degrees counter-clockwise from the bar's own direction; 90 is straight across.
	float leftAngle = 90.f, rightAngle = 90.f;
	// Which place of the bar is at the origin, as shares of its length and width.
	vec2 pivot{.5f};
};

struct Body {
	MeshData mesh;
	// The corners of the bar's upper side, all of iron.
	std::vector<ShapePoint> shapePoints;
};

// The bar lies along x, its upper side towards the viewer.
Body Make(const Bar &bar);

}
