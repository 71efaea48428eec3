/*
 * Answers geometric questions about outlines, segments, circles and paths, and keeps nothing
 * between calls. An outline is a list of corners whose last edge leads back to the first; AnyEdge
 * walks it for the sums, where the visitor gives false to see every edge, and for the searches,
 * which stop at the first hit. Crossings of segments come down to Cross, and contacts of circles
 * to NearestPoint, which treats its edge as an endless line, so callers check the ends themselves.
 * Spline and line functions take a position as a fraction from 0 to 1.
 */
#include "core/Math.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "core/Triangulator.h"
#include "engine/base/Random.h"

namespace {

constexpr float NEAR_ZERO = 1e-5f;

// Calls visit(start, end) for each edge, the closing one last, until it gives true. Gives whether it did.
template<class Visit>
bool AnyEdge(std::span<const ShapePoint> points, Visit visit)
{
	// A single point gives one edge from the point to itself, so visitors have to cope with edges
	// of no length.
	for(size_t i = 0; i < points.size(); ++i)
		if(visit(points[i], points[i + 1 < points.size() ? i + 1 : 0]))
			return true;
	return false;
}

// How far along the segment from a, which is length long and points to direction, it crosses the segment from c to d;
// below 0 for no crossing. Points exactly on the line count to its left.
float CrossingAlong(vec2 a, vec2 direction, float length, vec2 c, vec2 d)
{
	// Moves a point into a frame where a is the origin and the segment runs along x. The direction
	// must have length 1 for x to be a distance.
	const auto toFrame = [&](vec2 point) {
		const vec2 offset = point - a;
		return vec2(direction.x * offset.x + direction.y * offset.y, direction.x * offset.y - direction.y * offset.x);
	};
	const vec2 from = toFrame(c);
	const vec2 to = toFrame(d);
	// Both ends on one side means no crossing, which covers parallel segments too. Past this test
	// the two y values differ, so the division below is never by zero.
	if((from.y < 0.f) == (to.y < 0.f))
		return -1.f;
	// Finds where y becomes 0. With from (4, -2) and to (6, 2) that is 6 + (4 - 6) * 2 / 4 = 5.
	const float along = to.x + (from.x - to.x) * to.y / (to.y - from.y);
	return along <= length ? along : -1.f;
}

bool Cross(vec2 a, vec2 b, vec2 c, vec2 d, vec2 &crossing)
{
	// Segments that share an end do not count as crossing. A segment without length has no
	// direction and would bring a division by zero.
	if(a == b || c == d || a == c || b == c || a == d || b == d)
		return false;
	const float length = glm::length(b - a);
	const vec2 direction = (b - a) / length;
	const float along = CrossingAlong(a, direction, length, c, d);
	// Written as a negation so that a NaN counts as no crossing as well. The output is left
	// untouched then.
	if(!(along >= 0.f))
		return false;
	crossing = a + along * direction;
	return true;
}

// The point at that distance from one corner towards the other, or the other corner if it is no further away.
vec2 TowardsCorner(vec2 from, vec2 to, float distance)
{
	const float lengthSquared = Math::DistanceSquared(from, to);
	// A negative distance never stops at the other corner: it leads away from it, to a point
	// behind the first one.
	if(lengthSquared == 0.f || (distance >= 0.f && lengthSquared <= distance * distance))
		return to;
	return from + (to - from) / std::sqrt(lengthSquared) * distance;
}

bool IsWithin(vec2 point, vec2 corner1, vec2 corner2)
{
	return Math::Between3f(point.x, corner1.x, corner2.x) && Math::Between3f(point.y, corner1.y, corner2.y);
}

template<class Point>
float LengthOf(std::span<const Point> points)
{
	float length = 0.f;
	for(size_t i = 1; i < points.size(); ++i)
		length += glm::distance(points[i - 1], points[i]);
	return length;
}

// Walks over segments until deltaLength is reached. lengthAfter(percent) moves on by one segment to that fraction and
// gives the segment's length.
template<class Segment>
float Walk(float percent, float deltaLength, int segments, int most, float &outDeltaLength, Segment lengthAfter)
{
	// The sign of deltaLength gives the direction, while sum adds up plain lengths.
	const float step = std::copysign(1.f / segments, deltaLength);
	float reached = percent;
	float sum = 0.f;
	for(int i = 0; i < most; ++i) {
		reached = std::clamp(reached + step, 0.f, 1.f);
		sum += lengthAfter(reached);
		if(sum >= std::abs(deltaLength)) {
			outDeltaLength = std::copysign(sum, deltaLength);
			return reached;
		}
	}
	// The end of the path came too soon, so the position stays. outDeltaLength is not written
	// here, which is why the callers set it to 0 beforehand.
	return percent;
}

// The point at target along the line, with segmentLength(i) from point i to the next.
template<class SegmentLength>
vec3 PointAtLength(std::span<const vec3> path, size_t segments, float target, SegmentLength segmentLength)
{
	float sum = 0.f;
	for(size_t i = 0; i + 1 < path.size() && i < segments; ++i) {
		const float length = segmentLength(i);
		sum += length;
		// With lengths 3 and 4 and a target of 5, the sum is 7 in the second segment, and (4 - (7
		// - 5)) / 4 = 0.5 gives its middle. A segment of no length gives its start.
		if(target <= sum)
			return length > 0.f ? path[i] + (length - (sum - target)) / length * (path[i + 1] - path[i]) : path[i];
	}
	// Reached when the target lies beyond the sum of the lengths, or when there is no segment at
	// all.
	return vec3(0.f);
}

}

// Adds up the signed angles under which the edges are seen from the point. Around an outside point
// they cancel out; the absolute value makes the order of the corners irrelevant.
bool Math::PointInPolygon(vec2 point, std::span<const ShapePoint> points)
{
	float sum = 0.f;
	AnyEdge(points, [&](const ShapePoint &from, const ShapePoint &to) {
		sum += Angle2D(from.x - point.x, from.y - point.y, to.x - point.x, to.y - point.y);
		return false;
	});
	// The sum is near 360 inside and near 0 outside; anything in between decides.
	return std::abs(sum) >= PI;
}

// Sums the cross products of neighbouring corners, which is twice the signed area. The square (0,
// 0), (2, 0), (2, 2), (0, 2) gives 0 + 4 + 4 + 0 = 8, so its area is 4.
float Math::ShapeArea(std::span<const ShapePoint> points)
{
	float sum = 0.f;
	AnyEdge(points, [&](const ShapePoint &from, const ShapePoint &to) {
		sum += from.x * to.y - from.y * to.x;
		return false;
	});
	return std::abs(sum) * .5f;
}

// The average of the corners, not the centre of the area: many corners on one side pull it there.
vec2 Math::GetShapeCenter(std::span<const ShapePoint> points)
{
	vec2 sum(0.f);
	for(const ShapePoint &point : points)
		sum += point.ToVector2();
	return points.empty() ? sum : sum / float(points.size());
}

Rect Math::GetBound(std::span<const ShapePoint> points)
{
	if(points.empty())
		return {};
	vec2 low = points[0].ToVector2();
	vec2 high = low;
	for(const ShapePoint &point : points) {
		low = glm::min(low, point.ToVector2());
		high = glm::max(high, point.ToVector2());
	}
	return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// The target must hold at least as many points as the reference. Each point is turned first and
// shifted afterwards; the z of the position plays no part.
void Math::UpdateShapePointsByPositionAngle(
	std::span<ShapePoint> target, std::span<const ShapePoint> reference, vec3 position, float angle)
{
	for(size_t i = 0; i < reference.size(); ++i)
		target[i] = ShapePoint::Rotate(reference[i], angle) + vec2(position);
}

void Math::Triangulate(
	std::span<const ShapePoint> points, std::vector<vec3> &vertices, std::vector<uint32_t> &triangles, float z)
{
	vertices.clear();
	for(const ShapePoint &point : points)
		vertices.emplace_back(point.x, point.y, z);
	::Triangulate(vertices, triangles);
}

vec3 Math::GetRandomPointInPolygon(std::span<const uint32_t> triangles, std::span<const vec3> vertices)
{
	if(triangles.size() < 3)
		return vec3(0.f);
	// Picks by the number of the triangle, whatever its size, so small triangles are as likely as
	// big ones.
	const int triangle = Random::Range(0, int(triangles.size() / 3)) * 3;
	const vec3 weights(Random::Value(), Random::Value(), Random::Value());
	const float sum = weights.x + weights.y + weights.z;
	// Shares that add up to 1 keep the point inside the triangle. Without a positive sum its
	// middle is taken.
	const vec3 shares = sum > 0.f ? weights / sum : vec3(1.f / 3.f);
	return shares.x * vertices[triangles[triangle]] + shares.y * vertices[triangles[triangle + 1]] +
		   shares.z * vertices[triangles[triangle + 2]];
}

bool Math::CircleCollidesSegments(std::span<const ShapePoint> points, vec2 center, float radius)
{
	return AnyEdge(points, [&](const ShapePoint &from, const ShapePoint &to) {
		return CircleCollidesSegment(center, radius, from.ToVector2(), to.ToVector2());
	});
}

bool Math::CircleSegmentIntersectionVector(std::span<const ShapePoint> points, bool concav, vec2 center, float radius,
	float &distanceSqr, vec2 &intersectionVector)
{
	bool found = false;
	// distanceSqr and intersectionVector are input too: a result from an earlier call stays unless
	// an edge here is closer. A zero vector means that there is none yet, and then distanceSqr is
	// not looked at.
	const auto isCloser = [&](float squared) {
		return squared < radius * radius && (squared < distanceSqr || intersectionVector == vec2(0.f));
	};
	AnyEdge(points, [&](const ShapePoint &start, const ShapePoint &end) {
		const vec2 from = start.ToVector2();
		const vec2 to = end.ToVector2();
		const vec2 nearest = NearestPoint(from, to, center);
		const bool onEdge = from != to && IsWithin(nearest, from, to);
		// Off the edge, its start corner is tried alone, because its end corner is the start of
		// the next edge.
		const vec2 contact = onEdge ? nearest : from;
		const float squared = DistanceSquared(contact, center);
		if(!isCloser(squared))
			return false;
		vec2 outwards;
		if(onEdge || squared == 0.f) {
			// A centre right on the corner has no direction of its own and takes that of the edge.
			const vec2 edge = from != to ? (to - from) / glm::distance(from, to) : vec2(0.f, 1.f);
			// For an edge towards positive x this is (0, 1) with concav and (0, -1) without, so
			// the result depends on the order of the corners.
			outwards = concav ? vec2(-edge.y, edge.x) : vec2(edge.y, -edge.x);
		} else
			outwards = (from - center) / std::sqrt(squared);
		distanceSqr = squared;
		intersectionVector = center + outwards * radius - contact;
		found = true;
		return false;
	});
	return found;
}

bool Math::SegmentCollidesSegments(
	std::span<const ShapePoint> points, vec2 point1, vec2 point2, vec2 &intersectionPoint)
{
	intersectionPoint = vec2(0.f);
	return AnyEdge(points, [&](const ShapePoint &from, const ShapePoint &to) {
		return SegmentsIntersection(from.ToVector2(), to.ToVector2(), point1, point2, intersectionPoint);
	});
}

bool Math::SegmentsIntersection(vec2 point1, vec2 point2, const ShapePoint &shapePoint1, const ShapePoint &shapePoint2,
	IntersectionPoint &intersection, float minDistance)
{
	intersection = IntersectionPoint::zero;
	const vec2 corner1 = shapePoint1.ToVector2();
	const vec2 corner2 = shapePoint2.ToVector2();
	vec2 place;
	if(!Cross(point1, point2, corner1, corner2, place))
		return false;
	// A crossing too close to a corner whose cut is 0 moves along the edge to minDistance from it.
	// On the edge from (0, 0) to (10, 0) with minDistance 2, a crossing at x = 1 goes to 2 and one
	// at 9 goes to 8. The start corner is checked first; on an edge shorter than minDistance the
	// crossing ends up on the opposite corner.
	const float nearSquared = minDistance * minDistance;
	if(shapePoint1.cut == 0 && DistanceSquared(corner1, place) < nearSquared)
		place = TowardsCorner(corner1, corner2, minDistance);
	else if(shapePoint2.cut == 0 && DistanceSquared(corner2, place) < nearSquared)
		place = TowardsCorner(corner2, corner1, minDistance);
	intersection = {place.x, place.y, corner1.x, corner1.y, shapePoint1.type, shapePoint1.index};
	return true;
}

bool Math::SegmentsIntersection(vec2 point1, vec2 point2, vec2 point3, vec2 point4, vec2 &intersectionPoint)
{
	intersectionPoint = vec2(0.f);
	return Cross(point1, point2, point3, point4, intersectionPoint);
}

float Math::DistanceSquared(const IntersectionPoint &a, const ShapePoint &b)
{
	return DistanceSquared(a.ToVector2(), b.ToVector2());
}

float Math::DistanceSquared(vec2 a, vec2 b)
{
	const vec2 offset = a - b;
	return offset.x * offset.x + offset.y * offset.y;
}

bool Math::Between3f(float f1, float f2, float f3)
{
	return (f2 <= f1 && f1 <= f3) || (f3 <= f1 && f1 <= f2);
}

// The foot of the perpendicular on the endless line through both points, which may lie outside the
// segment. From (2, 0) to the line through (0, 0) and (2, 2) it is (1, 1). Nearly upright and
// nearly level lines are handled first, as the slope or its inverse would blow up.
vec2 Math::NearestPoint(vec2 point1, vec2 point2, vec2 otherPoint)
{
	if(std::abs(point1.x - point2.x) < NEAR_ZERO)
		return vec2(point1.x, otherPoint.y);
	if(std::abs(point1.y - point2.y) < NEAR_ZERO)
		return vec2(otherPoint.x, point1.y);
	const float slope = (point2.y - point1.y) / (point2.x - point1.x);
	const float x = (otherPoint.x / slope + otherPoint.y + point1.x * slope - point1.y) / (slope + 1.f / slope);
	return vec2(x, point1.y + slope * x - point1.x * slope);
}

vec2 Math::NearestPoint(const ShapePoint &point1, const ShapePoint &point2, vec2 otherPoint)
{
	return NearestPoint(point1.ToVector2(), point2.ToVector2(), otherPoint);
}

bool Math::CircleCollidesSegment(vec2 center, float radius, vec2 point1, vec2 point2)
{
	vec2 intersection;
	return CircleCollidesSegment(center, radius, point1, point2, intersection);
}

bool Math::CircleCollidesSegment(vec2 center, float radius, vec2 point1, vec2 point2, vec2 &intersection)
{
	const vec2 nearest = NearestPoint(point1, point2, center);
	const auto touches = [&](vec2 place) {
		intersection = place;
		return DistanceSquared(center, place) <= radius * radius;
	};
	// The foot of the perpendicular counts if it lies on the segment; otherwise the corners are
	// tried in order, so the first is reported even if the second is closer. Touching at exactly
	// the radius is a hit.
	if((IsWithin(nearest, point1, point2) && touches(nearest)) || touches(point1) || touches(point2))
		return true;
	// On a miss the caller still gets the foot on the endless line, possibly beyond the segment.
	intersection = nearest;
	return false;
}

// Unlike NearestPoint, this stays on the segment: the clamp turns places beyond the ends into the
// ends.
vec2 Math::ClosestPointToPointOnLine(vec2 toPoint, vec2 linePoint1, vec2 linePoint2)
{
	const vec2 line = linePoint2 - linePoint1;
	const float lengthSquared = glm::dot(line, line);
	if(lengthSquared == 0.f)
		return linePoint1;
	return linePoint1 + std::clamp(glm::dot(toPoint - linePoint1, line) / lengthSquared, 0.f, 1.f) * line;
}

float Math::Angle2D(float x1, float y1, float x2, float y2)
{
	float angle = std::atan2(y2, x2) - std::atan2(y1, x1);
	// Takes the short way round: from 170 to -170 degrees the difference is -340, which becomes
	// 20.
	while(angle > PI)
		angle -= PI_X2;
	while(angle < -PI)
		angle += PI_X2;
	return angle * DEGREES;
}

// The angle at point2, counted counterclockwise from point1 to point3. From (1, 0) to (0, 1)
// around the origin it is 90, and the other way 270. Lines in the same direction give 360, and a
// line without length gives 0.
float Math::AngleBetweenTwoLines(vec3 point1, vec3 point2, vec3 point3)
{
	const vec3 first = point1 - point2;
	const vec3 second = point3 - point2;
	const float lengths = glm::length(first) * glm::length(second);
	if(lengths == 0.f)
		return 0.f;
	// Rounding can push the quotient slightly past 1, where acos would give NaN.
	const float angle = std::acos(std::clamp(glm::dot(first, second) / lengths, -1.f, 1.f)) * DEGREES;
	return first.x * second.y - first.y * second.x <= 0.f ? 360.f - angle : angle;
}

vec2 Math::GetVectorPerpendicular(vec2 vector)
{
	return vec2(-vector.y, vector.x);
}

// Mirrors main at the line through the origin along other: (1, 2) at (1, 0) becomes (1, -2). The
// length of other does not matter beyond being clearly above zero.
vec2 Math::ReflectVector(vec2 main, vec2 other)
{
	return 2.f * NearestPoint(vec2(0.f), other, main) - main;
}

// Takes degrees; 90 turns (1, 0) into (0, 1).
vec2 Math::RotateVector(vec2 vector, float angle)
{
	const float cosine = std::cos(angle * RADIANS);
	const float sine = std::sin(angle * RADIANS);
	return vec2(vector.x * cosine - vector.y * sine, vector.x * sine + vector.y * cosine);
}

vec3 Math::RotateVector(vec3 vector, float angle)
{
	return vec3(RotateVector(vec2(vector), angle), vector.z);
}

float Math::SignOf(float x)
{
	return float((x > 0.f) - (x < 0.f));
}

// Copies the highest set bit into all lower places and adds 1: 5 gives 4, then 7, then 8.
// Subtracting 1 first lets a power of two stay itself. The input must not exceed 2 to the power of
// 30, or the result does not fit.
int Math::NextPOT(int x)
{
	int bits = x - 1;
	for(int shift : {1, 2, 4, 8, 16})
		bits |= bits >> shift;
	return bits + 1;
}

// A Catmull-Rom spline, which passes through every point of the path. Each section runs from b to
// c, and the neighbours a and d shape its ends.
vec3 Math::PointOnSpline(std::span<const vec3> path, float percent)
{
	if(path.size() < 2)
		return path.empty() ? vec3(0.f) : path[0];
	const int sections = int(path.size()) - 1;
	const vec3 ends = path.back() - path.front();
	const bool isLoop = glm::dot(ends, ends) < 1e-10f;
	// The first and last sections lack a neighbour. A closed path borrows it from the other end,
	// skipping the doubled point; an open one mirrors the point next to the end.
	const auto control = [&](int i) {
		if(i < 0)
			return isLoop ? path[sections - 1] : 2.f * path[0] - path[1];
		if(i > sections)
			return isLoop ? path[1] : 2.f * path[sections] - path[sections - 1];
		return path[i];
	};
	// With 5 points and percent 0.6, 0.6 * 4 = 2.4 means section 2 and u = 0.4. The clamp makes
	// percent 1 the end of the last section instead of the start of one that does not exist.
	const int section = std::clamp(int(percent * sections), 0, sections - 1);
	const float u = percent * sections - section;
	const vec3 a = control(section - 1);
	const vec3 b = control(section);
	const vec3 c = control(section + 1);
	const vec3 d = control(section + 2);
	return .5f * ((-a + 3.f * b - 3.f * c + d) * (u * u * u) + (2.f * a - 5.f * b + 4.f * c - d) * (u * u) +
					 (-a + c) * u + 2.f * b);
}

// Steps by whole segments and measures the straight distance between their ends, so it usually
// goes a little too far. With distances 3 and 4 a deltaLength of 5 ends after the second, and
// outDeltaLength tells the 7 really covered.
float Math::SplinePercentWithConstantSpeed(
	std::span<const vec3> path, float percent, float deltaLength, int numberOfSegments, float &outDeltaLength)
{
	outDeltaLength = 0.f;
	if(deltaLength == 0.f || numberOfSegments <= 0)
		return percent;
	const int segment = int(numberOfSegments * percent);
	// The steps left to the end of the path. At 0.25 of 10 segments, 8 lead forwards and 3
	// backwards, the last of them cut short by the clamp in Walk.
	const int most = deltaLength > 0.f ? numberOfSegments - segment : segment + 1;
	vec3 last = PointOnSpline(path, percent);
	return Walk(percent, deltaLength, numberOfSegments, most, outDeltaLength, [&](float reached) {
		const vec3 before = std::exchange(last, PointOnSpline(path, reached));
		return glm::distance(before, last);
	});
}

float Math::SplinePercentWithConstantSpeed(
	std::span<const float> lenghts, float percent, float deltaLength, float &outDeltaLength)
{
	outDeltaLength = 0.f;
	const int count = int(lenghts.size());
	if(deltaLength == 0.f || count == 0)
		return percent;
	const int segment = std::clamp(int(count * percent), 0, count);
	int next = deltaLength > 0.f ? segment : count - segment;
	return Walk(percent, deltaLength, count, count - next, outDeltaLength, [&](float) { return lenghts[next++]; });
}

vec3 Math::PointOnLine(std::span<const vec3> path, float totalLength, float percent)
{
	return PointAtLength(
		path, path.size(), totalLength * percent, [&](size_t i) { return glm::distance(path[i], path[i + 1]); });
}

vec3 Math::PointOnLine(std::span<const vec3> path, std::span<const float> lenghts, float totalLength, float percent)
{
	return PointAtLength(path, lenghts.size(), totalLength * percent, [&](size_t i) { return lenghts[i]; });
}

float Math::LineLength(std::span<const vec2> points)
{
	return LengthOf(points);
}

float Math::LineLength(std::span<const vec3> points)
{
	return LengthOf(points);
}

// The plane holds both points and runs parallel to the z axis, since the middle point b differs
// from the middle of a and c in depth alone. For a positive distance the normal points to the left
// of the way from point1 to point2: (0, 0) to (2, 0) gives (0, 1, 0). Points that coincide, or a
// distance of 0, span no plane and give the default one.
Plane Math::MakeSlicePlane(vec2 point1, vec2 point2, float distance)
{
	const vec3 a(point1, distance);
	const vec3 b((point1 + point2) * .5f, 1.5f * distance);
	const vec3 c(point2, distance);
	const vec3 across = glm::cross(b - a, c - a);
	const float length = glm::length(across);
	if(length <= NEAR_ZERO)
		return {};
	const vec3 normal = across / length;
	return {normal, -glm::dot(normal, a)};
}
