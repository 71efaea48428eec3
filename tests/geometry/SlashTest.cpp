#include <algorithm>
#include <cmath>
#include <iostream>
#include <map>
#include <random>

#include <gtest/gtest.h>

#include "core/Math.h"
#include "geometry/PlainSlab.h"
#include "geometry/ShapeOutline.h"
#include "level/authoring/OutlineDrawing.h"
#include "support/ClosedMesh.h"

namespace {

constexpr MeshCreatorSettings SLASHED_SLAB{.12f, 0.f, .06f, .06f, 0.f, .05f};

using Corners = std::vector<vec2>;

Corners Round(int corners, auto radius)
{
	Corners points;
	for(int i = 0; i < corners; ++i) {
		const float angle = -Math::PI_X2 * float(i) / float(corners);
		points.push_back(vec2(std::cos(angle), std::sin(angle)) * radius(i, angle));
	}
	return points;
}

// Clockwise outlines in board units that are hard to cut well.
const std::map<std::string, Corners> NASTY_OUTLINES = {
	{"square", {{-2, 2}, {2, 2}, {2, -2}, {-2, -2}}},
	{"triangle", {{0, 2.5f}, {2.5f, -2}, {-2.5f, -2}}},
	{"ell", {{-2, 2.5f}, {0, 2.5f}, {0, -.5f}, {2, -.5f}, {2, -2.5f}, {-2, -2.5f}}},
	{"cross", {{-.7f, 2.2f}, {.7f, 2.2f}, {.7f, .7f}, {2.2f, .7f}, {2.2f, -.7f}, {.7f, -.7f}, {.7f, -2.2f},
				  {-.7f, -2.2f}, {-.7f, -.7f}, {-2.2f, -.7f}, {-2.2f, .7f}, {-.7f, .7f}}},
	{"hourglass", {{-2, 2.5f}, {2, 2.5f}, {.1f, .1f}, {.1f, -.1f}, {2, -2.5f}, {-2, -2.5f}, {-.1f, -.1f}, {-.1f, .1f}}},
	{"comb", {{-2.4f, 2}, {-1.6f, 2}, {-1.6f, -.5f}, {-1.2f, -.5f}, {-1.2f, 2}, {-.4f, 2}, {-.4f, -.5f}, {0, -.5f},
				 {0, 2}, {.8f, 2}, {.8f, -.5f}, {1.2f, -.5f}, {1.2f, 2}, {2, 2}, {2, -2}, {-2.4f, -2}}},
	{"star", Round(10, [](int i, float) { return i % 2 ? 1.1f : 2.6f; })},
	{"needles", Round(24, [](int i, float) { return i % 2 ? 1.4f : 2.6f; })},
	{"blob", Round(50, [](int, float angle) { return 2.2f + .4f * std::sin(3 * angle); })},
	{"cloud", Round(200, [](int, float angle) { return 2.1f + .4f * std::sin(7 * angle); })},
};

// All boards of the game, by name.
std::map<std::string, Corners> ShippedOutlines()
{
	std::map<std::string, Corners> outlines;
	pugi::xml_document document;
	document.load_file(SOURCE_DIR "/resources/data/Shapes.xml");
	for(pugi::xml_node shape : document.child("shapes").children("shape")) {
		const bool isMirrored = shape.attribute("mirror").as_bool();
		outlines[shape.attribute("name").value()] = OutlineDrawing::Trace(shape.text().get(), isMirrored, 1.f);
	}
	return outlines;
}

std::vector<ShapePoint> ToOutline(const Corners &corners)
{
	std::vector<ShapePoint> points;
	for(vec2 corner : corners)
		points.push_back({corner.x, corner.y, ShapePointType::Normal, int32_t(points.size()), 0});
	return points;
}

// How much of the front can be seen through, as its triangles face away.
double HolesInFront(const MeshData &mesh)
{
	double holes = 0;
	const std::vector<uint32_t> &front = mesh.parts[Top];
	for(size_t i = 0; i < front.size(); i += 3) {
		const vec3 &a = mesh.positions[front[i]], &b = mesh.positions[front[i + 1]], &c = mesh.positions[front[i + 2]];
		if(mesh.normals[front[i]].z == -1.f)
			holes += std::max(0.f, glm::cross(b - a, c - a).z) / 2;
	}
	return holes;
}

// Where a ring crosses a height.
std::vector<float> Crossings(const std::vector<vec3> &ring, float y)
{
	std::vector<float> crossings;
	for(size_t i = 0; i < ring.size(); ++i) {
		const vec3 &a = ring[i], &b = ring[(i + 1) % ring.size()];
		if((a.y > y) != (b.y > y))
			crossings.push_back(a.x + (b.x - a.x) * (y - a.y) / (b.y - a.y));
	}
	return crossings;
}

// The area that lies in the outline or in a ring of its slab, but not in both. It does not count so near to the edge.
float Difference(const std::vector<ShapePoint> &points, const std::vector<vec3> &ring, float nearEdge)
{
	constexpr float GRID = .1f;
	const std::vector<vec3> outline = MeshCreatorHelper::ToRing(points);
	const auto isNearEdge = [&](vec2 place) {
		for(size_t i = 0; i < outline.size(); ++i) {
			const vec2 a = outline[i], b = outline[(i + 1) % outline.size()];
			const bool isAtItsHeight =
				place.y > std::min(a.y, b.y) - nearEdge && place.y < std::max(a.y, b.y) + nearEdge;
			if(isAtItsHeight && glm::distance(Math::ClosestPointToPointOnLine(place, a, b), place) < nearEdge)
				return true;
		}
		return false;
	};
	float difference = 0.f;
	for(float y = -4.f; y < 4.f; y += GRID) {
		// Between one crossing and the next there is only one of both, or both, or none.
		std::vector<float> crossings = Crossings(outline, y);
		std::ranges::copy(Crossings(ring, y), std::back_inserter(crossings));
		std::ranges::sort(crossings);
		for(size_t i = 0; i + 1 < crossings.size(); i += 2)
			for(float x = crossings[i]; x < crossings[i + 1]; x += GRID)
				difference += isNearEdge(vec2(x, y)) ? 0.f : GRID * GRID;
	}
	return difference;
}

// Whether the player sees that outline, and no gap.
void ExpectShows(const MeshCreator &slab, const std::vector<ShapePoint> &outline)
{
	const auto &[back, upper, front] = slab.GetSnapShot().vertices;
	EXPECT_TRUE(IsClosed(slab.Mesh()));
	EXPECT_LT(HolesInFront(slab.Mesh()), 1e-5);
	EXPECT_LT(Difference(outline, back, .06f), .05f);
	// The walls lean.
	EXPECT_LT(Difference(outline, front.empty() ? upper : front, .2f), .05f);
}

bool HasSameRings(const MeshSnapShot &a, const MeshSnapShot &b)
{
	auto isSameEdge = [](const MCEdge &p, const MCEdge &q) { return p.v1 == q.v1 && p.v2 == q.v2 && p.cut == q.cut; };
	for(size_t i = 0; i < a.edges.size(); ++i)
		if(!std::ranges::equal(a.edges[i], b.edges[i], isSameEdge))
			return false;
	return a.vertices == b.vertices;
}

// Cuts beside old ones have left these: a needle without area, and one too thin for a rim.
TEST(PlainSlab, ShowsOutlinesWithNeedles)
{
	const Corners outlines[] = {
		{{0.641241074f, 1.48000813f}, {1.67723525f, 0.809518576f}, {2.31699991f, -1.12399995f},
			{2.29999995f, -1.45000005f}, {2.7219131f, -1.78753054f}, {0.3788414f, 0.0869274139f},
			{0.57814306f, 1.51742411f}},
		{{0.0939177945f, 2.08434296f}, {1.51999998f, 1.76999998f}, {1.954f, 1.76400006f}, {2.04085159f, 1.65168095f},
			{2.69648314f, 0.783893585f}, {0.550000012f, -1.85000002f}, {0.611999989f, -2.19700003f},
			{0.574244797f, -2.43094683f}},
	};
	for(const Corners &corners : outlines) {
		const std::vector<ShapePoint> outline = ToOutline(corners);
		MeshCreator slab;
		slab.LoadSnapShot(BuildPlainSlab(outline, {.12f, 0.f, .06f, .1f, 0.f, .05f}));
		slab.BuildFacesOverVertices();
		ExpectShows(slab, outline);
	}
}

// A board that is slashed at random, the way the game does it.
class Slash : public testing::Test {
protected:
	// Slash right across the board: anywhere, or through two corners, which often lie at the same edge.
	void SlashAcross()
	{
		const float angle = Chance() * Math::PI_X2, shift = Chance() * 5.f - 2.5f;
		vec2 way(std::cos(angle), std::sin(angle)), middle = Math::GetVectorPerpendicular(way) * shift;
		if(Chance() < .5f) {
			const size_t count = outline.points.size(), corner = random() % count;
			const size_t other = (corner + (Chance() < .5f ? 1 : 1 + random() % (count - 1))) % count;
			middle = outline.points[corner].ToVector2();
			way = glm::normalize(outline.points[other].ToVector2() - middle);
		}
		const std::vector<IntersectionPoint> crossings =
			outline.GetSegmentIntersectionPoints(middle - way * 8.f, middle + way * 8.f);
		for(size_t i = 0; i + 1 < crossings.size(); ++i)
			if(outline.RunsThrough(crossings[i], crossings[i + 1]))
				Cut(crossings[i], crossings[i + 1]);
	}

	void Cut(const IntersectionPoint &from, const IntersectionPoint &to)
	{
		std::optional<ShapeOutline::Slices> slices = outline.GetSlices(from, to);
		if(!slices)
			return;
		const float first = Math::ShapeArea(slices->first), second = Math::ShapeArea(slices->second);
		const vec2 point1 = from.ToVector2(), point2 = to.ToVector2();
		// The game cuts off nothing thinner.
		if(std::min(first, second) < glm::distance(point1, point2) * .005f)
			return;
		const bool isClear = std::ranges::all_of(outline.points, [&](const ShapePoint &corner) {
			return std::min(ShapePoint::DistanceSquared(corner, point1), ShapePoint::DistanceSquared(corner, point2)) >
				   .15f * .15f;
		});
		// Mostly the larger piece stays, but an enemy may hold the smaller one.
		const bool firstStays = (first > second) == (Chance() < .7f);
		const bool isAllowed = slab.DoesAllowCut(slices->Cut(firstStays));
		clear += isClear;
		refused += isClear && !isAllowed;

		const MeshSnapShot before = slab.GetSnapShot();
		ASSERT_EQ(slab.Cut(*slices, firstStays), isAllowed);
		MeshCreator piece;
		ASSERT_EQ(piece.Create(slab), isAllowed);
		if(!isAllowed) {
			ASSERT_TRUE(HasSameRings(slab.GetSnapShot(), before));
			return;
		}
		const MeshSnapShot after = slab.GetSnapShot();
		ExpectShows(slab, firstStays ? slices->first : slices->second);
		ExpectShows(piece, firstStays ? slices->second : slices->first);
		for(const MeshCreator *part : {&slab, &piece})
			EXPECT_FALSE(part->Mesh().parts[MCMaterialType::Cut].empty());

		slab.LoadSnapShot(before);
		slab.BuildFacesOverVertices();
		EXPECT_TRUE(HasSameRings(slab.GetSnapShot(), before));
		EXPECT_TRUE(IsClosed(slab.Mesh()));
		slab.Cut(*slices, firstStays);
		EXPECT_TRUE(HasSameRings(slab.GetSnapShot(), after));
		outline.points = firstStays ? slices->first : slices->second;
	}

	float Chance() { return std::uniform_real_distribution<float>()(random); }

	std::mt19937 random{3};
	ShapeOutline outline;
	MeshCreator slab;
	int clear = 0; // slashes that keep away from corners
	int refused = 0;
};

TEST_F(Slash, DividesEveryBoardCleanly)
{
	std::map<std::string, Corners> outlines = ShippedOutlines();
	ASSERT_GT(outlines.size(), 10u);
	outlines.insert(NASTY_OUTLINES.begin(), NASTY_OUTLINES.end());
	for(const auto &[name, corners] : outlines) {
		// A new board changes nothing for the others.
		random.seed(3);
		for(int game = 0; game < 40; ++game) {
			outline.points = ToOutline(corners);
			slab.Create(outline.points, SLASHED_SLAB);
			ASSERT_TRUE(IsClosed(slab.Mesh())) << name;
			// Long before so little is left, the stage is won.
			const float least = outline.Area() * .05f;
			for(int slash = 0; slash < 10 && outline.Area() > least; ++slash) {
				SCOPED_TRACE(name + ", game " + std::to_string(game) + ", slash " + std::to_string(slash));
				SlashAcross();
				if(HasFailure())
					return;
			}
		}
	}
	std::cout << "refused " << refused << " of " << clear << " slashes well clear of corners\n";
	EXPECT_LT(refused * 100, clear);
}

}
