#pragma once

#include <string>
#include <vector>

#include "engine/base/Vectors.h"

namespace pugi {
class xml_node;
}

// The way an object takes over the board, again and again: back and forth, or round and round when it is closed.
// With fewer than two points there is no path.
struct PathData {
	PathData() = default;
	explicit PathData(pugi::xml_node element);

	// In travel order, in board units; z is 0.
	std::vector<vec3> points;
	// Where the object starts: 0 is the first point, 1 the last.
	float positionOnPath = 0.f;
	// A smooth curve through the points instead of straight lines.
	bool spline = true;
	// The object first travels backwards.
	bool reverseDir = false;
	// The last point repeats the first.
	bool closed = false;

	bool IsPath() const { return points.size() > 1; }
	void Clear() { *this = PathData(); }
	std::string GetXMLString(bool forLevelEditor = false) const;
	bool operator==(const PathData &) const = default;
};
