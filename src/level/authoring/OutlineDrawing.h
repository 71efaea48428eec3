#pragma once

#include <string_view>
#include <vector>

#include "engine/base/Vectors.h"

// Turns an outline that someone has drawn into the corners of a board. A drawing is a path of commands with points
// in board units, clockwise:
//     M x,y              start here
//     L x,y              a straight line
//     A r x,y            part of a circle of radius r that bows outwards; inwards when r is negative
//     C x,y x,y x,y      a curve with two control points
// Curves become as few edges as still look smooth.
namespace OutlineDrawing {

// No edge is shorter, if the drawing allows it: a slash that crosses near a corner is moved along the edge.
inline constexpr float MIN_EDGE = .3f;

// The corners of the drawing at another size. A mirrored drawing holds the right half, from top to bottom; the left
// half is added. Throws FormatError.
std::vector<vec2> Trace(std::string_view drawing, bool isMirrored, float size);

// Two overlapping outlines as one; or the first without what the second covers. Throws FormatError unless their edges
// cross exactly twice.
std::vector<vec2> Join(const std::vector<vec2> &outline, const std::vector<vec2> &other);
std::vector<vec2> Bite(const std::vector<vec2> &outline, const std::vector<vec2> &other);

// The outline after its corners were moved: edges that became too short go into their neighbours.
std::vector<vec2> WithoutShortEdges(std::vector<vec2> corners);

// Files hold board units to a thousandth.
vec2 Rounded(vec2 point);

}
