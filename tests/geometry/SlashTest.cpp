#include <algorithm>
#include <cmath>
#include <iostream>
#include <map>
#include <random>

#include <gtest/gtest.h>

#include "core/Math.h"
#include "geometry/MeshCreator.h"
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

double BackArea(const MeshSnapShot &slab)
{
	const std::vector<vec3> &ring = slab.vertices[SubLayer];
	double area = 0;
	for(size_t i = 0; i < ring.size(); ++i) {
		const vec3 &a = ring[i], &b = ring[(i + 1) % ring.size()];
		area += (double(b.x) * a.y - double(a.x) * b.y) / 2;
	}
	return area;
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

// Where the outline crosses a height.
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

// How much of the front is missing over the slab's back, or lies beside it. Near the edge it may do either, as the
// walls lean.
float WrongFront(const MeshSnapShot &slab)
{
	constexpr float GRID = .1f, LEAN = .2f;
	const std::vector<vec3> &back = slab.vertices[SubLayer];
	const std::vector<vec3> &front = slab.vertices[slab.vertices[SupperLayer].empty() ? UpperLayer : SupperLayer];
	const auto isNearEdge = [&](vec2 place) {
		for(size_t i = 0; i < back.size(); ++i) {
			const vec2 a = back[i], b = back[(i + 1) % back.size()];
			const bool isAtItsHeight = place.y > std::min(a.y, b.y) - LEAN && place.y < std::max(a.y, b.y) + LEAN;
			if(isAtItsHeight && glm::distance(Math::ClosestPointToPointOnLine(place, a, b), place) < LEAN)
				return true;
		}
		return false;
	};
	float wrong = 0.f;
	for(float y = -4.f; y < 4.f; y += GRID) {
		// Between one crossing and the next there is only one of both, or both, or none.
		std::vector<float> crossings = Crossings(back, y);
		std::ranges::copy(Crossings(front, y), std::back_inserter(crossings));
		std::ranges::sort(crossings);
		for(size_t i = 0; i + 1 < crossings.size(); i += 2)
			for(float x = crossings[i]; x < crossings[i + 1]; x += GRID)
				wrong += isNearEdge(vec2(x, y)) ? 0.f : GRID * GRID;
	}
	return wrong;
}

bool HasSameRings(const MeshSnapShot &a, const MeshSnapShot &b)
{
	auto isSameEdge = [](const MCEdge &p, const MCEdge &q) { return p.v1 == q.v1 && p.v2 == q.v2 && p.cut == q.cut; };
	for(size_t i = 0; i < a.edges.size(); ++i)
		if(!std::ranges::equal(a.edges[i], b.edges[i], isSameEdge))
			return false;
	return a.vertices == b.vertices;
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
		const float area = outline.Area(), first = Math::ShapeArea(slices->first),
					second = Math::ShapeArea(slices->second);
		// Moved away from a corner, a cut can run beside the board; the outlines then cover each other.
		if(std::abs(first + second - area) > 1e-4f * area)
			return;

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
		const CutLine cut = slices->Cut(firstStays);
		const bool isAllowed = slab.DoesAllowCut(cut);
		clear += isClear;
		refused += isClear && !isAllowed;

		const MeshSnapShot before = slab.GetSnapShot();
		ASSERT_EQ(slab.Cut(cut), isAllowed);
		MeshCreator piece;
		ASSERT_EQ(piece.Create(slab), isAllowed);
		if(!isAllowed) {
			ASSERT_TRUE(HasSameRings(slab.GetSnapShot(), before));
			return;
		}
		const MeshSnapShot after = slab.GetSnapShot();
		// A piece gives way a little where the cut touches a notch beside it.
		EXPECT_NEAR(BackArea(after) + BackArea(piece.GetSnapShot()), BackArea(before), .1);
		for(const MeshCreator *part : {&slab, &piece}) {
			EXPECT_TRUE(IsClosed(part->Mesh()));
			EXPECT_LT(HolesInFront(part->Mesh()), 1e-5);
			EXPECT_LT(WrongFront(part->GetSnapShot()), .1f);
		}

		slab.LoadSnapShot(before);
		slab.BuildFacesOverVertices();
		EXPECT_TRUE(HasSameRings(slab.GetSnapShot(), before));
		EXPECT_TRUE(IsClosed(slab.Mesh()));
		slab.Cut(cut);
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
