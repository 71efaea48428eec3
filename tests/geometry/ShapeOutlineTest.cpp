/*
 * Checks how a slash is turned into crossings with an outline, and two crossings into the two
 * slices beside the cut. Crossings are found first and passed to GetSlices, which returns nothing
 * if they do not divide the current outline. The slices keep the type of the old edges and mark
 * the corners of the new one.
 */
#include "geometry/ShapeOutline.h"

#include <gmock/gmock.h>

#include "core/Math.h"

namespace {

// An upright square from (0, 0) to (4, 4); its right edge is iron.
ShapeOutline SquareOutline()
{
	return ShapeOutline({{0, 4, ShapePointType::Normal, 0, 0}, {4, 4, ShapePointType::Iron, 1, 0},
		{4, 0, ShapePointType::Normal, 2, 0}, {0, 0, ShapePointType::Normal, 3, 0}});
}

// Writes corners in tenths as "x,y:cut", with an "i" for iron: "40,20:-1i" is the corner (4, 2)
// with cut -1, where an iron edge starts.
std::string Describe(const std::vector<ShapePoint> &points)
{
	std::string text;
	for(const ShapePoint &point : points)
		text += std::to_string(int(point.x * 10)) + "," + std::to_string(int(point.y * 10)) + ":" +
				std::to_string(point.cut) + (point.type == ShapePointType::Iron ? "i " : " ");
	return text;
}

TEST(ShapeOutline, SplitsAndMarksTheCut)
{
	ShapeOutline square = SquareOutline();
	const auto crossings = square.GetSegmentIntersectionPoints(vec2(-1, 2), vec2(5, 2));
	ASSERT_EQ(crossings.size(), 2u);
	EXPECT_EQ(crossings[0].ToVector2(), vec2(0, 2));
	EXPECT_EQ(crossings[1].ToVector2(), vec2(4, 2));
	EXPECT_TRUE(square.RunsThrough(crossings[0], crossings[1]));

	const auto slices = square.GetSlices(crossings[0], crossings[1]);
	ASSERT_TRUE(slices);
	// Going clockwise, 1 marks the corner where the cut edge starts and -1 the one where it ends.
	// The lower piece keeps the rest of the iron edge, so its corner at (4, 2) is iron.
	EXPECT_EQ(Describe(slices->first), "0,40:0 40,40:0i 40,20:1 0,20:-1 ");
	EXPECT_EQ(Describe(slices->second), "40,20:-1i 40,0:0 0,0:0 0,20:1 ");
	// What stays lies to the right of the cut.
	EXPECT_EQ(slices->Cut(true).start, vec2(4, 2));
	EXPECT_EQ(slices->Cut(false).start, vec2(0, 2));
	// The same crossings in reverse order must give the same slices and the same direction of the
	// cut.
	const auto turned = square.GetSlices(crossings[1], crossings[0]);
	EXPECT_EQ(Describe(turned->first), Describe(slices->first));
	EXPECT_EQ(turned->cut.start, slices->cut.start);

	// A second cut through the edge that the first one made.
	square.points = slices->first;
	const auto upright = square.GetSegmentIntersectionPoints(vec2(1, 5), vec2(1, 1));
	const auto quarters = square.GetSlices(upright[0], upright[1]);
	ASSERT_TRUE(quarters);
	// The corner (1, 2) now lies between two cut edges, the end of one and the start of the other,
	// which is marked 2.
	EXPECT_EQ(Describe(quarters->first), "0,40:0 10,40:1 10,20:2 0,20:-1 ");
	EXPECT_EQ(Describe(quarters->second), "10,40:-1 40,40:0i 40,20:1 10,20:2 ");
}

TEST(ShapeOutline, KeepsSlashesAwayFromCorners)
{
	ShapeOutline square = SquareOutline();
	const auto nearCorner = square.GetSegmentIntersectionPoints(vec2(.05f, 5), vec2(.05f, -1));
	ASSERT_EQ(nearCorner.size(), 2u);
	// The slash at .05 is moved to .1 from the corner at x = 0. Once that corner counts as made by
	// a cut, the crossing stays at .05.
	EXPECT_FLOAT_EQ(nearCorner[0].x, .1f);
	square.points[0].cut = 1;
	EXPECT_FLOAT_EQ(square.GetSegmentIntersectionPoints(vec2(.05f, 5), vec2(.05f, -1))[0].x, .05f);
}

TEST(ShapeOutline, RefusesWhatIsNoCut)
{
	ShapeOutline square = SquareOutline();
	const auto across = square.GetSegmentIntersectionPoints(vec2(-1, 2), vec2(5, 2));
	// Found on the whole square, around its corner (0, 4), which the lower half used at the end no
	// longer has.
	const auto corner = square.GetSegmentIntersectionPoints(vec2(-1, 3), vec2(1, 5));
	EXPECT_EQ(square.GetSegmentIntersectionPoints(vec2(-1, 2), vec2(2, 2)).size(), 1u);
	IntersectionPoint sameEdge = across[0];
	// Both points now lie on the left edge, so nothing is cut off between them.
	sameEdge.y = 3.f;
	EXPECT_FALSE(square.GetSlices(across[0], sameEdge));

	// What the first cut of a slash took away cannot be cut by its second.
	square.points = square.GetSlices(across[0], across[1])->second;
	EXPECT_FALSE(square.GetSlices(corner[0], corner[1]));
}

}
