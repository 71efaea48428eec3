#pragma once

#include <vector>

#include "level/PathData.h"

// The way of something that travels over the board, as places at a distance from its start. Smooth ways are made of
// many short straight ones.
class TravelPath {
public:
	TravelPath() = default;
	explicit TravelPath(const PathData &data);

	// 0 when there is no way to go.
	float Length() const { return lengths.empty() ? 0.f : lengths.back(); }
	// It ends where it starts.
	bool IsClosed() const { return isClosed; }
	vec2 PointAt(float distance) const;
	// How far a share of the data's path is, 0..1, as level files count it.
	float DistanceAt(float share) const;

private:
	std::vector<vec2> points;
	std::vector<float> lengths; // from the start to each point
	bool isSpline = false;
	bool isClosed = false;
};
