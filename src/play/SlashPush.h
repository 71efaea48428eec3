#pragma once

#include <span>

#include "shape/BoundaryShape.h"

// How a slash throws off the piece that it cuts from the board. Pieces above the cut fly up and off it; those below it
// jump towards the viewer first, so that they pass in front of the board. power is 0..1.
BoundaryShape::Push RemovedShapeForce(vec2 point1, vec2 point2, float power, std::span<const ShapePoint> removedPoints);
