/*
 * Finds where a segment crosses an outline and splits the outline there in two. Crossings found
 * earlier can still be used on a piece that a cut has left, because GetSlices looks up their edges
 * again by coordinates. Each slice contains an edge along the cut, and the corners at its ends are
 * marked for it.
 */
#include "geometry/ShapeOutline.h"

#include <algorithm>

#include "core/Math.h"

namespace {

constexpr float MIN_DISTANCE_TO_CORNER = .1f;

// What the "cut" of a corner says.
enum Cut { CUT_START = 1, CUT_END = -1, ON_EARLIER_CUT = 2 };

// The corner that a cut adds on an edge, which starts at edgeStart.
ShapePoint CutCorner(const IntersectionPoint &crossing, ShapePointType type, const ShapePoint &edgeStart, Cut cut)
{
	// The index is a placeholder, as GetSlices numbers the corners. On an edge that an earlier cut
	// made, ON_EARLIER_CUT takes the place of start or end.
	return {crossing.x, crossing.y, type, 0, edgeStart.StartsCutEdge() ? ON_EARLIER_CUT : cut};
}

// Of corners at the same place keep the first, with the edge that runs on from the last.
void ClearDublicatePoints(std::vector<ShapePoint> &points)
{
	size_t kept = 0;
	for(const ShapePoint &point : points) {
		if(kept && points[kept - 1].x == point.x && points[kept - 1].y == point.y)
			points[kept - 1].type = point.type;
		else
			points[kept++] = point;
	}
	points.resize(kept);
}

}

std::vector<IntersectionPoint> ShapeOutline::GetSegmentIntersectionPoints(vec2 point1, vec2 point2) const
{
	auto distance = [point1](const IntersectionPoint &crossing) {
		return Math::DistanceSquared(crossing.ToVector2(), point1);
	};
	std::vector<IntersectionPoint> crossings;
	for(size_t i = 0; i < points.size(); ++i) {
		const ShapePoint &next = points[i + 1 < points.size() ? i + 1 : 0];
		IntersectionPoint crossing;
		if(Math::SegmentsIntersection(point1, point2, points[i], next, crossing, MIN_DISTANCE_TO_CORNER))
			crossings.insert(std::ranges::lower_bound(crossings, distance(crossing), {}, distance), crossing);
	}
	return crossings;
}

std::optional<IntersectionPoint> ShapeOutline::GetSegmentIntersectionPoint(vec2 point1, vec2 point2) const
{
	for(size_t i = 0; i < points.size(); ++i) {
		const ShapePoint &next = points[i + 1 < points.size() ? i + 1 : 0];
		IntersectionPoint crossing;
		if(Math::SegmentsIntersection(point1, point2, points[i], next, crossing, MIN_DISTANCE_TO_CORNER))
			return crossing;
	}
	return std::nullopt;
}

bool ShapeOutline::RunsThrough(const IntersectionPoint &point1, const IntersectionPoint &point2) const
{
	// The middle stands for the whole stretch: between the two arms of a U it lies outside, so the
	// answer is false.
	return point1.index != point2.index && !IntersectionPoint::EqualToPoint(point1, point2) &&
		   PointIsInside((point1.ToVector2() + point2.ToVector2()) * .5f);
}

std::optional<ShapeOutline::Slices> ShapeOutline::GetSlices(
	const IntersectionPoint &point1, const IntersectionPoint &point2) const
{
	const int index1 = GetRealPointIndex(point1), index2 = GetRealPointIndex(point2);
	if(index1 < 0 || index2 < 0 || index1 == index2)
		return std::nullopt;
	const bool inOrder = index1 < index2;
	const IntersectionPoint &low = inOrder ? point1 : point2, &high = inOrder ? point2 : point1;
	const auto lowStart = points.begin() + std::min(index1, index2);
	const auto highStart = points.begin() + std::max(index1, index2);

	// In a square crossed on edges 0 and 2, first becomes corner 0, low, high, corner 3, and
	// second becomes low, corners 1 and 2, high.
	Slices slices;
	slices.cut = {low.ToVector2(), high.ToVector2()};
	slices.first.reserve(points.size() + 2);
	slices.first.assign(points.begin(), lowStart + 1);
	// The corner that starts the cut edge is Normal; the other keeps the crossing's type for the
	// rest of the crossed edge.
	slices.first.push_back(CutCorner(low, ShapePointType::Normal, *lowStart, CUT_START));
	slices.first.push_back(CutCorner(high, high.type, *highStart, CUT_END));
	slices.first.insert(slices.first.end(), highStart + 1, points.end());

	slices.second.reserve(highStart - lowStart + 2);
	slices.second.push_back(CutCorner(low, low.type, *lowStart, CUT_END));
	slices.second.insert(slices.second.end(), lowStart + 1, highStart + 1);
	slices.second.push_back(CutCorner(high, ShapePointType::Normal, *highStart, CUT_START));

	for(std::vector<ShapePoint> *slice : {&slices.first, &slices.second}) {
		for(size_t i = 0; i < slice->size(); ++i)
			(*slice)[i].index = int32_t(i);
		// A crossing at an existing corner leaves a duplicate. If either slice then has fewer than
		// 3 corners, there is no cut at all.
		ClearDublicatePoints(*slice);
		if(slice->size() < 3)
			return std::nullopt;
	}
	return slices;
}

bool ShapeOutline::PointIsInside(vec2 point) const
{
	return Math::PointInPolygon(point, points);
}

float ShapeOutline::Area() const
{
	return Math::ShapeArea(points);
}

int ShapeOutline::GetRealPointIndex(const IntersectionPoint &intersection) const
{
	// Edge numbers change with a cut but the coordinates are copied unchanged, so exact comparison
	// works. The second test finds a crossing that has itself become a corner.
	const auto found = std::ranges::find_if(points, [&](const ShapePoint &point) {
		return (point.x == intersection.ox && point.y == intersection.oy) ||
			   (point.x == intersection.x && point.y == intersection.y);
	});
	return found == points.end() ? -1 : int(found - points.begin());
}
