/*
 * Tests how the next edge to armour is chosen. Small outlines are built by hand, and the same
 * choice is repeated to collect the possible results. The last test armours random boards until
 * the search gives up and then slashes them in many directions, since a way through must remain.
 */
#include <gtest/gtest.h>
#include <set>

#include "board/bosses/BossIronCoreAction.h"
#include "engine/base/Random.h"
#include "geometry/ShapeOutline.h"

namespace {

using Outline = std::vector<ShapePoint>;

Outline MakeOutline(const std::vector<vec2> &corners, const std::set<int> &iron = {})
{
	Outline outline;
	for(int i = 0; i < int(corners.size()); ++i)
		outline.push_back(
			{corners[i].x, corners[i].y, iron.contains(i) ? ShapePointType::Iron : ShapePointType::Normal, i});
	return outline;
}

// Every edge that is ever chosen.
std::set<int> Choices(const BossIronCoreAction &action, const Outline &outline, bool onlyUntouched = false)
{
	std::set<int> choices;
	// The choice is random. If four edges were equally likely, the chance to miss a given one in
	// 200 tries would be .75 to the power of 200, practically zero.
	for(int i = 0; i < 200; ++i)
		choices.insert(action.FindBestShapePointIndex(outline, onlyUntouched).value_or(-1));
	return choices;
}

const std::vector<vec2> SQUARE = {{-2, 2}, {2, 2}, {2, -2}, {-2, -2}};

TEST(BossIron, ChoosesEdgesThatHurt)
{
	const std::set<int> none = {-1};
	BossIronCoreAction action;
	EXPECT_EQ(Choices(action, MakeOutline(SQUARE)), (std::set{0, 1, 2, 3}));
	// The one opposite to the iron. With that, the others have iron on both sides.
	EXPECT_EQ(Choices(action, MakeOutline(SQUARE, {0})), std::set{2});
	EXPECT_EQ(Choices(action, MakeOutline(SQUARE, {0, 2})), none);

	// One edge is too short for iron, and only two are long.
	Outline uneven = MakeOutline({{0, 0}, {0, 5}, {2, 5}, {2, 4}, {1, 3.9f}, {1, 3.7f}});
	EXPECT_FALSE(Choices(action, uneven).contains(4));
	EXPECT_EQ(Choices(action, uneven), (std::set{0, 5}));
	action.bigEdgeSelectRatio = 0.f;
	EXPECT_GT(Choices(action, uneven).size(), 2u);
	// More than the square's side of 4, so no edge qualifies.
	action.minNearEdgeLength = 4.5f;
	EXPECT_EQ(Choices(action, MakeOutline(SQUARE)), none);

	action.minNearEdgeLength = 0.f;
	Outline cut = MakeOutline(SQUARE);
	cut[1].cut = 1;
	EXPECT_FALSE(Choices(action, cut, true).contains(1));
}

// Slash from every edge to every other one. Whether any cut is clear of iron.
bool CanBeCut(const ShapeOutline &board)
{
	const auto on = [&](size_t edge, float share) {
		return glm::mix(
			board.points[edge].ToVector2(), board.points[(edge + 1) % board.points.size()].ToVector2(), share);
	};
	for(size_t i = 0; i < board.points.size(); ++i)
		for(size_t k = 0; k < i; ++k)
			for(float share = .15f; share < 1.f; share += .1f) {
				// Opposite edges run in opposite directions, so share is paired with 1 - share. On
				// SQUARE, i = 2 and k = 0 with .15 give x = 1.4 on both edges, a vertical slash.
				const vec2 way = on(k, 1.f - share) - on(i, share);
				const auto crossings = board.GetSegmentIntersectionPoints(on(i, share) - way, on(k, 1.f - share) + way);
				for(size_t n = 0; n + 1 < crossings.size(); ++n)
					if(crossings[n].type == ShapePointType::Normal && crossings[n + 1].type == ShapePointType::Normal &&
						board.RunsThrough(crossings[n], crossings[n + 1]))
						return true;
			}
	return false;
}

TEST(BossIron, NeverClosesTheBoard)
{
	Random::Seed(5);
	BossIronCoreAction action;
	for(int game = 0; game < 2000; ++game) {
		std::vector<vec2> places;
		const int corners = Random::Range(3, 12);
		for(int i = 0; i < corners; ++i) {
			// A shift of less than one step keeps the corners in clockwise order around the
			// centre.
			const float angle = -6.2831853f * (float(i) + Random::Range(0.f, .9f)) / float(corners);
			const float radius = Random::Range(1.f, 3.f);
			places.push_back(vec2(std::cos(angle), std::sin(angle)) * radius);
		}
		Outline outline = MakeOutline(places);
		while(const auto edge = action.FindBestShapePointIndex(outline, false)) {
			// Each turn must use up an edge, or the loop would not end.
			ASSERT_NE(outline[*edge].type, ShapePointType::Iron);
			outline[*edge].type = ShapePointType::Iron;
		}
		EXPECT_TRUE(CanBeCut(ShapeOutline(outline))) << game;
	}
}

}
