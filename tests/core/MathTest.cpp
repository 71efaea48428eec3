/*
 * Checks the geometry behind slashes, outlines, collisions, curves and slicing planes with figures
 * that can be worked out by hand. Most tests are tables or short runs of calls on outlines built
 * by Outline. Many cases sit on a border, such as a corner exactly on a line, an edge without
 * length or an angle across 180 degrees, because there a small change of the formula gives NaN or
 * a double count.
 */
#include "core/Math.h"

#include <gtest/gtest.h>

#include "engine/base/Random.h"

namespace {

// Builds ordinary, uncut points whose index is their place in the list. The outline is not closed
// by repeating the first corner.
std::vector<ShapePoint> Outline(std::initializer_list<vec2> corners)
{
	std::vector<ShapePoint> points;
	for(vec2 corner : corners)
		points.push_back({corner.x, corner.y, ShapePointType::Normal, int(points.size()), 0});
	return points;
}

const std::vector<ShapePoint> SQUARE = Outline({{0, 0}, {1, 0}, {1, 1}, {0, 1}});
const std::vector<ShapePoint> SQUARE_CLOCKWISE = Outline({{0, 0}, {0, 1}, {1, 1}, {1, 0}});

void ExpectNear(vec2 a, vec2 b, float tolerance = 1e-5f)
{
	EXPECT_NEAR(a.x, b.x, tolerance);
	EXPECT_NEAR(a.y, b.y, tolerance);
}

}

TEST(Math, SlashesCrossEdgesAndStayOffUncutCorners)
{
	struct Case {
		const char *what;
		vec2 corner1, corner2;
		int cut1, cut2;
		// How far a crossing has to stay from a corner along the edge. It does not hold for a
		// corner whose cut is not zero.
		float minDistance;
		bool crosses;
		vec2 place;
	};
	// The slash runs from (0, 0) to (10, 0). Near the first corner the edge starts at y = -0.05,
	// so the crossing at 0 is too close and moves to -0.05 + 0.1 = 0.05. An edge only 0.06 long
	// has no room for that, and the place ends at its second corner. An edge that starts on the
	// line counts when it goes to the right of the slash, but not to the left. The slash's far end
	// belongs to it, its start does not.
	const Case cases[] = {
		{"through the middle", {5, -1}, {5, 1}, 0, 0, .1f, true, {5, 0}},
		{"near the first corner", {5, -.05f}, {5, 2}, 0, 0, .1f, true, {5, .05f}},
		{"near a first corner made by a cut", {5, -.05f}, {5, 2}, 1, 0, .1f, true, {5, 0}},
		{"near the second corner", {5, -2}, {5, .05f}, 0, 0, .1f, true, {5, -.05f}},
		{"an edge shorter than the distance", {5, -.04f}, {5, .02f}, 0, 0, .1f, true, {5, .02f}},
		{"from the line to its right", {5, 0}, {5, -1}, 0, 0, 0.f, true, {5, 0}},
		{"from the line to its left", {5, 0}, {5, 1}, 0, 0, 0.f, false, {0, 0}},
		{"at the slash's end", {10, -1}, {10, 1}, 0, 0, 0.f, true, {10, 0}},
		{"beyond the slash's end", {10.01f, -1}, {10.01f, 1}, 0, 0, 0.f, false, {0, 0}},
		{"from the slash's start", {0, 0}, {5, -5}, 0, 0, 0.f, false, {0, 0}},
		{"an edge without length", {5, 0}, {5, 0}, 0, 0, 0.f, false, {0, 0}},
	};
	for(const Case &c : cases) {
		SCOPED_TRACE(c.what);
		// The corners differ in type and index, so that a crossing which takes them from the
		// second one fails.
		const ShapePoint corner1{c.corner1.x, c.corner1.y, ShapePointType::Iron, 7, c.cut1};
		const ShapePoint corner2{c.corner2.x, c.corner2.y, ShapePointType::Normal, 8, c.cut2};
		IntersectionPoint crossing;
		EXPECT_EQ(Math::SegmentsIntersection({0, 0}, {10, 0}, corner1, corner2, crossing, c.minDistance), c.crosses);
		ExpectNear(crossing.ToVector2(), c.place);
		// A crossing carries index, type and position of the edge's first corner. Without one, the
		// result has index -1 and zeros.
		EXPECT_EQ(crossing.index, c.crosses ? 7 : -1);
		EXPECT_EQ(crossing.type, c.crosses ? ShapePointType::Iron : ShapePointType::Normal);
		EXPECT_EQ(vec2(crossing.ox, crossing.oy), c.crosses ? c.corner1 : vec2(0.f));
	}
}

// Where two edges meet on the slash's line, exactly one of them crosses.
TEST(Math, SlashThroughACornerCrossesOnce)
{
	const auto diamond = Outline({{-1, 0}, {0, 1}, {1, 0}, {0, -1}});
	// At height 0 the slash goes through the corners (-1, 0) and (1, 0), each shared by two edges.
	// Counting every touch would give 4. At 0.3 it meets two edges in their middle.
	for(float height : {0.f, .3f}) {
		int crossings = 0;
		for(size_t i = 0; i < 4; ++i) {
			IntersectionPoint crossing;
			crossings +=
				Math::SegmentsIntersection({-3, height}, {3, height}, diamond[i], diamond[(i + 1) % 4], crossing, 0.f);
		}
		EXPECT_EQ(crossings, 2);
	}
}

TEST(Math, MeasuresOutlinesWhicheverWayTheyRun)
{
	for(const auto &square : {SQUARE, SQUARE_CLOCKWISE}) {
		EXPECT_TRUE(Math::PointInPolygon({.5f, .5f}, square));
		EXPECT_FALSE(Math::PointInPolygon({2.f, .5f}, square));
		EXPECT_FLOAT_EQ(Math::ShapeArea(square), 1.f);
		EXPECT_EQ(Math::GetShapeCenter(square), vec2(.5f));
	}
	// The corner (2, 1) dents the top, so (2, 2) lies in the bounding box but outside the outline.
	const auto notched = Outline({{0, 0}, {4, 0}, {4, 4}, {2, 1}, {0, 4}});
	EXPECT_FALSE(Math::PointInPolygon({2, 2}, notched));
	EXPECT_TRUE(Math::PointInPolygon({2, .5f}, notched));
	const Rect bound = Math::GetBound(notched);
	EXPECT_EQ(vec4(bound.x, bound.y, bound.width, bound.height), vec4(0, 0, 4, 4));
}

TEST(Math, TurnsAndMovesOutlines)
{
	// The target already has as many points as the reference.
	std::vector<ShapePoint> target(1);
	const std::vector<ShapePoint> reference{{1, 0, ShapePointType::Iron, 3, 2}};
	Math::UpdateShapePointsByPositionAngle(target, reference, {10, 20, 30}, 90);
	// (1, 0) turned by 90 degrees is (0, 1), and the position moves it to (10, 21). The z of the
	// position has no part in it.
	ExpectNear(target[0].ToVector2(), {10, 21});
	EXPECT_EQ(target[0].type, ShapePointType::Iron);
	EXPECT_EQ(target[0].index, 3);
	EXPECT_EQ(target[0].cut, 2);
}

TEST(Math, FindsTheNearestPointOfALine)
{
	ExpectNear(Math::NearestPoint(vec2(0, 0), vec2(2, 2), {0, 2}), {1, 1});
	// These two lines must give exact results, as if they stood fully upright or level. A slope of
	// 5 / 0.000001 would be of little use in floats.
	EXPECT_EQ(Math::NearestPoint(vec2(0, 0), vec2(.000001f, 5), {3, 2}), vec2(0, 2)) << "nearly upright";
	EXPECT_EQ(Math::NearestPoint(vec2(0, 0), vec2(5, .000001f), {3, 2}), vec2(3, 0)) << "nearly level";
	// The foot of the perpendicular would be at x = 5, beyond the end, so the end itself is the
	// answer.
	EXPECT_EQ(Math::ClosestPointToPointOnLine({5, 1}, {0, 0}, {2, 0}), vec2(2, 0));
	// With both ends equal there is no direction to project on, and a division by the length would
	// give NaN.
	EXPECT_EQ(Math::ClosestPointToPointOnLine({5, 1}, {2, 3}, {2, 3}), vec2(2, 3));
}

TEST(Math, CirclesTouchEdgesAndCorners)
{
	struct Case {
		vec2 center;
		bool touches;
		vec2 contact;
	};
	// The segment runs from (0, 0) to (2, 0) and the radius is 0.5. (-0.3, 0.3) is 0.42 from the
	// corner and touches it, while (-0.4, 0.4) is 0.57 away and does not. In that case contact
	// holds the foot on the endless line. A distance of exactly 0.5 counts as touching.
	for(const Case &c : {Case{{1, .5f}, true, {1, 0}}, Case{{-.3f, .3f}, true, {0, 0}}, Case{{2.5f, 0}, true, {2, 0}},
			Case{{-.4f, .4f}, false, {-.4f, 0}}}) {
		vec2 contact;
		EXPECT_EQ(Math::CircleCollidesSegment(c.center, .5f, {0, 0}, {2, 0}, contact), c.touches);
		ExpectNear(contact, c.contact);
	}
	// Only the edge from the last corner back to the first is this near, so the loop over the
	// outline has to close it.
	EXPECT_TRUE(Math::CircleCollidesSegments(SQUARE, {-.1f, .5f}, .2f)) << "the closing edge";
	EXPECT_FALSE(Math::CircleCollidesSegments(SQUARE, {.5f, .5f}, .2f));
}

// Board objects bounce off the outline with the vector from the contact to the rim of their circle.
TEST(Math, PushesCirclesOffTheOutline)
{
	float distanceSqr = 0.f;
	vec2 push(0.f);
	EXPECT_FALSE(Math::CircleSegmentIntersectionVector(SQUARE, false, {.5f, .5f}, .2f, distanceSqr, push));
	EXPECT_TRUE(Math::CircleSegmentIntersectionVector(SQUARE, true, {.5f, .1f}, .2f, distanceSqr, push));
	// The contact is (0.5, 0) and the far rim of the circle at y = 0.1 + 0.2, hence a push of 0.3.
	ExpectNear(push, {0, .3f});
	EXPECT_NEAR(distanceSqr, .01f, 1e-6f);
	// The distance of the previous contact is still in distanceSqr: 0.15 squared is 0.0225, more
	// than 0.01, so this one is not taken.
	EXPECT_FALSE(Math::CircleSegmentIntersectionVector(SQUARE, true, {.5f, .15f}, .2f, distanceSqr, push))
		<< "there is a closer contact";

	push = vec2(0.f);
	// Centre and contact are the same point here. Normalizing the vector between them would give
	// NaN.
	EXPECT_TRUE(Math::CircleSegmentIntersectionVector(SQUARE, false, {0, 0}, .2f, distanceSqr, push))
		<< "right on a corner";
	EXPECT_FALSE(std::isnan(push.x) || std::isnan(push.y));
}

TEST(Math, MeasuresAngles)
{
	EXPECT_FLOAT_EQ(Math::Angle2D(1, 0, 0, 1), 90);
	EXPECT_FLOAT_EQ(Math::Angle2D(0, 1, 1, 0), -90);
	// The two directions lie on either side of 180 degrees. Subtracting their angles gives about
	// -348.6, which has to be brought back to 11.4.
	EXPECT_NEAR(Math::Angle2D(-1, .1f, -1, -.1f), 11.42f, .01f);
	EXPECT_FLOAT_EQ(Math::AngleBetweenTwoLines({1, 0, 0}, {0, 0, 0}, {0, 1, 0}), 90);
	// Unlike Angle2D, this one gives 270 and not -90 for a clockwise turn.
	EXPECT_FLOAT_EQ(Math::AngleBetweenTwoLines({0, 1, 0}, {0, 0, 0}, {1, 0, 0}), 270);
	// The cosine of these two comes out a little above 1.
	const vec3 along(.1f, .7f, .3f);
	// Rounding can take the cosine past 1, where acos gives NaN.
	EXPECT_FALSE(std::isnan(Math::AngleBetweenTwoLines(along, {0, 0, 0}, along * 3.f)));
	ExpectNear(Math::RotateVector(vec2(1, 0), -90), {0, -1});
	// The second vector is the direction of the mirror line, not its normal, and need not have
	// length 1.
	ExpectNear(Math::ReflectVector({1, 2}, {1, 1}), {2, 1});
	EXPECT_EQ(Math::ReflectVector({1, 2}, {0, 1}), vec2(-1, 2));
}

TEST(Math, FindsThePowerOfTwo)
{
	for(auto [x, power] : {std::pair(0, 0), {1, 1}, {5, 8}, {8, 8}, {1025, 2048}})
		EXPECT_EQ(Math::NextPOT(x), power);
}

TEST(Math, WalksCurvesAtConstantSpeed)
{
	const std::vector<vec3> path{{0, 0, 0}, {1, 1, 0}, {4, 0, 0}, {5, 3, 0}};
	EXPECT_EQ(Math::PointOnSpline(path, 0.f), path.front());
	EXPECT_EQ(Math::PointOnSpline(path, 1.f), path.back());
	// The curve passes through its points and gives each of the three stretches a third of the
	// percentage, so 1/3 is the second point.
	ExpectNear(Math::PointOnSpline(path, 1.f / 3.f), {1, 1});
	const std::vector<vec3> straight{{0, 0, 0}, {2, 0, 0}};
	ExpectNear(Math::PointOnSpline(straight, .25f), {.5f, 0});

	float walked;
	EXPECT_EQ(Math::SplinePercentWithConstantSpeed(straight, .3f, 0.f, 100, walked), .3f);
	EXPECT_EQ(walked, 0.f);
	// With 100 steps on a line of length 2 each step covers 0.02. Five of them are needed to reach
	// 0.099, so walked ends at 0.1 and the percentage at 0.5 + 0.05.
	EXPECT_NEAR(Math::SplinePercentWithConstantSpeed(straight, .5f, .099f, 100, walked), .55f, 1e-4f);
	EXPECT_NEAR(walked, .1f, 1e-4f);
	EXPECT_NEAR(Math::SplinePercentWithConstantSpeed(straight, .5f, -.099f, 100, walked), .45f, 1e-4f);
	EXPECT_NEAR(walked, -.1f, 1e-4f);
	EXPECT_EQ(Math::SplinePercentWithConstantSpeed(straight, .99f, 1.f, 100, walked), .99f) << "the curve ends before";

	const std::vector<float> lengths{1, 2, 3, 4};
	// Each of the four lengths stands for a quarter. From 0.25 on, 2 + 3 = 5 is the first sum to
	// reach 4, which makes two quarters more.
	EXPECT_FLOAT_EQ(Math::SplinePercentWithConstantSpeed(lengths, .25f, 4.f, walked), .75f);
	EXPECT_EQ(walked, 5.f);
	EXPECT_FLOAT_EQ(Math::SplinePercentWithConstantSpeed(lengths, .5f, -3.f, walked), .25f);
	EXPECT_EQ(walked, -3.f);
}

TEST(Math, FindsPointsAlongALine)
{
	const std::vector<vec3> path{{0, 0, 0}, {3, 0, 0}, {3, 1, 0}};
	const std::vector<float> lengths{3, 1};
	EXPECT_EQ(Math::LineLength(path), 4.f);
	// At 0.875 of the length 4 the place is 3.5 along: the first edge takes 3, and half of the
	// second is left. Given lengths must not change the result.
	for(auto [percent, place] : {std::pair(0.f, vec2(0, 0)), {.5f, {2, 0}}, {.875f, {3, .5f}}, {1.f, {3, 1}}}) {
		ExpectNear(Math::PointOnLine(path, 4.f, percent), place);
		ExpectNear(Math::PointOnLine(path, lengths, 4.f, percent), place);
	}
	EXPECT_EQ(Math::PointOnLine(std::span(path).first(1), 4.f, .5f), vec3(0.f));
}

TEST(Math, StandsThePlaneOfASlashAcrossTheBoard)
{
	const Plane plane = Math::MakeSlicePlane({0, 1}, {1, 1}, 2.f);
	EXPECT_EQ(plane.normal, vec3(0, 1, 0));
	// A point p is on the plane when dot(normal, p) + distance is 0, so a slash at height 1 has
	// distance -1.
	EXPECT_EQ(plane.distance, -1.f);
	// A slash without length gives no direction, and the normal stays zero instead of NaN.
	EXPECT_EQ(Math::MakeSlicePlane({1, 1}, {1, 1}, 2.f).normal, vec3(0.f));
}

TEST(Math, DrawsRandomPointsInsideTheOutline)
{
	const auto notched = Outline({{0, 0}, {4, 0}, {4, 4}, {2, 1}, {0, 4}});
	std::vector<vec3> vertices;
	std::vector<uint32_t> triangles;
	Math::Triangulate(notched, vertices, triangles, -3.f);
	// A fixed seed draws the same points in each run.
	Random::Seed(1);
	for(int i = 0; i < 1000; ++i) {
		const vec3 point = Math::GetRandomPointInPolygon(triangles, vertices);
		// Points drawn from the bounding box would often fall into the notch.
		ASSERT_TRUE(Math::PointInPolygon(point, notched)) << point.x << ' ' << point.y;
		ASSERT_FLOAT_EQ(point.z, -3.f);
	}
}
