#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "core/IntersectionPoint.h"
#include "core/ShapePoint.h"
#include "engine/base/Vectors.h"

// Plane geometry: what every cut of the board rests on. Outlines are arrays of corners (see ShapePoint), angles
// are degrees counter-clockwise, and degenerate input gets a plain answer (no crossing, nothing inside, 0).
namespace Math {

inline constexpr float PI = 3.1415927f;
inline constexpr float PI_X2 = 6.2831855f;
inline constexpr float DEGREES = 57.29578f;   // per radian
inline constexpr float RADIANS = .017453292f; // per degree

// Outlines

bool PointInPolygon(vec2 point, std::span<const ShapePoint> points);
// The area, whichever way the outline runs.
float ShapeArea(std::span<const ShapePoint> points);
// The mean of the corners, which is not the centre of the area.
vec2 GetShapeCenter(std::span<const ShapePoint> points);
Rect GetBound(std::span<const ShapePoint> points);
// Fill target, which is at least as long, with the reference outline turned by angle and then moved.
void UpdateShapePointsByPositionAngle(
	std::span<ShapePoint> target, std::span<const ShapePoint> reference, vec3 position, float angle);
// Cover the outline with triangles: three indexes into vertices each, clockwise on the screen.
void Triangulate(
	std::span<const ShapePoint> points, std::vector<vec3> &vertices, std::vector<uint32_t> &triangles, float z);
// A random point of a random triangle; each triangle has the same chance whatever its size.
vec3 GetRandomPointInPolygon(std::span<const uint32_t> triangles, std::span<const vec3> vertices);
bool CircleCollidesSegments(std::span<const ShapePoint> points, vec2 center, float radius);
// Find a closer contact of the circle with the outline than the one handed in ((0, 0) for none yet). distanceSqr
// is from the centre to the contact, intersectionVector leads from the contact to the circle's rim. concav: the
// circle is inside the outline.
bool CircleSegmentIntersectionVector(std::span<const ShapePoint> points, bool concav, vec2 center, float radius,
	float &distanceSqr, vec2 &intersectionVector);
// The first edge, in outline order, that the segment crosses decides the crossing.
bool SegmentCollidesSegments(std::span<const ShapePoint> points, vec2 point1, vec2 point2, vec2 &intersectionPoint);

// Segments and points

// Where the slash from point1 to point2 crosses the edge. A crossing nearer than minDistance to a corner that no
// cut made moves along the edge until it is that far away, or onto the other corner of a short edge. Of an edge
// that only touches the slash's line, exactly one of the two edges at that corner crosses.
bool SegmentsIntersection(vec2 point1, vec2 point2, const ShapePoint &shapePoint1, const ShapePoint &shapePoint2,
	IntersectionPoint &intersection, float minDistance);
// Where segment 1-2 crosses segment 3-4; (0, 0) when it does not.
bool SegmentsIntersection(vec2 point1, vec2 point2, vec2 point3, vec2 point4, vec2 &intersectionPoint);
float DistanceSquared(const IntersectionPoint &a, const ShapePoint &b);
float DistanceSquared(vec2 a, vec2 b);
// Whether f1 lies between f2 and f3, ends included, in either order.
bool Between3f(float f1, float f2, float f3);
// The foot of the perpendicular from otherPoint to the endless line. Lines within 1e-5 of upright or level count
// as exactly that.
vec2 NearestPoint(vec2 point1, vec2 point2, vec2 otherPoint);
vec2 NearestPoint(const ShapePoint &point1, const ShapePoint &point2, vec2 otherPoint);
bool CircleCollidesSegment(vec2 center, float radius, vec2 point1, vec2 point2);
// Also gives the place of the contact, or the nearest point of the line when there is none.
bool CircleCollidesSegment(vec2 center, float radius, vec2 point1, vec2 point2, vec2 &intersection);
// The nearest point of the segment.
vec2 ClosestPointToPointOnLine(vec2 toPoint, vec2 linePoint1, vec2 linePoint2);

// Vectors and angles

// From vector 1 to vector 2, -180..180.
float Angle2D(float x1, float y1, float x2, float y2);
// At point2, counter-clockwise from point1 to point3, 0..360.
float AngleBetweenTwoLines(vec3 point1, vec3 point2, vec3 point3);
vec2 GetVectorPerpendicular(vec2 vector);
// main, mirrored about the line through the origin along other.
vec2 ReflectVector(vec2 main, vec2 other);
vec2 RotateVector(vec2 vector, float angle);
vec3 RotateVector(vec3 vector, float angle);
// 1, -1 or 0.
float SignOf(float x);
// The smallest power of two that is not below x.
int NextPOT(int x);

// Paths and planes

// The point at a fraction 0..1 along the smooth curve that runs through all points of the path.
vec3 PointOnSpline(std::span<const vec3> path, float percent);
// Walk deltaLength along the curve from percent on, in steps of 1 / numberOfSegments. Gives the fraction reached
// and in outDeltaLength the length really walked; percent and 0 when the curve ends before.
float SplinePercentWithConstantSpeed(
	std::span<const vec3> path, float percent, float deltaLength, int numberOfSegments, float &outDeltaLength);
// The same with the lengths of the curve's segments at hand; to walk back, those of the reversed curve.
float SplinePercentWithConstantSpeed(
	std::span<const float> lenghts, float percent, float deltaLength, float &outDeltaLength);
// The point at a fraction of the way along straight lines from point to point.
vec3 PointOnLine(std::span<const vec3> path, float totalLength, float percent);
vec3 PointOnLine(std::span<const vec3> path, std::span<const float> lenghts, float totalLength, float percent);
float LineLength(std::span<const vec2> points);
float LineLength(std::span<const vec3> points);
// The plane that stands across the board along the slash, its positive side on the left of the slash.
Plane MakeSlicePlane(vec2 point1, vec2 point2, float distance);

}
