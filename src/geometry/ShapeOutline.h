#pragma once

#include <optional>
#include <vector>

#include "core/IntersectionPoint.h"
#include "core/ShapePoint.h"
#include "geometry/CutLine.h"

// The outline of a board or another sliceable shape, and how a slash splits it. This is what the rules of the game see;
// the slab that the player sees is cut beside it (see MeshCreator), and has to fit it.
class ShapeOutline {
public:
	// The two outlines that a cut leaves.
	struct Slices {
		std::vector<ShapePoint> first;
		std::vector<ShapePoint> second;
		CutLine cut; // as it is when the first stays

		CutLine Cut(bool firstStays) const { return firstStays ? cut : CutLine{cut.end, cut.start}; }
	};

	ShapeOutline() = default;
	explicit ShapeOutline(std::vector<ShapePoint> points) : points(std::move(points)) {}

	std::vector<ShapePoint> points;

	// All crossings of the segment with the outline, nearest to point1 first. They keep away from corners, as a cut
	// there would leave a splinter; at corners that a cut made they may be anywhere.
	std::vector<IntersectionPoint> GetSegmentIntersectionPoints(vec2 point1, vec2 point2) const;
	// The first crossing in the order of the edges.
	std::optional<IntersectionPoint> GetSegmentIntersectionPoint(vec2 point1, vec2 point2) const;
	// Whether a slash runs through the shape from one crossing to the next, and not outside or along an edge.
	bool RunsThrough(const IntersectionPoint &point1, const IntersectionPoint &point2) const;
	// Split the outline along the line between two crossings. They may stem from before an earlier cut of the same
	// slash. None when a crossing has gone with that cut, or when nothing would be cut off.
	std::optional<Slices> GetSlices(const IntersectionPoint &point1, const IntersectionPoint &point2) const;

	bool PointIsInside(vec2 point) const;
	float Area() const;

private:
	// Where the crossed edge starts now, or -1.
	int GetRealPointIndex(const IntersectionPoint &intersection) const;
};
