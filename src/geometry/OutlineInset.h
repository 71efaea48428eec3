#pragma once

#include <span>
#include <vector>

#include "engine/base/Vectors.h"

// Move all edges of a clockwise outline inwards. There is one point for each corner; where an edge is too short to
// remain, its corners come to lie at the same place.
std::vector<vec2> InsetOutline(std::span<const vec2> outline, float inset);
