/*
 * Checks the building of meshes from quads and rings and the splitting of a mesh by a plane. The
 * splitter's tests cut a bent tube, since a plane can leave one disc, two discs or a ring as the
 * cut to be closed. IsClosed finds holes in the halves, and VolumeOf tells whether the triangles,
 * the new ones included, face outwards and fill the same space as before.
 */
#include <cmath>
#include <gmock/gmock.h>

#include "core/MeshBuilder.h"
#include "core/MeshSplitter.h"
#include "core/MeshTools.h"
#include "support/ClosedMesh.h"

using testing::ElementsAre;

namespace {

// The volume that the triangles enclose, positive when they face outwards.
float VolumeOf(const MeshData &mesh)
{
	// Each triangle forms a tetrahedron with the origin, with the signed volume dot(a, cross(b,
	// c)) / 6. What lies outside the mesh cancels out, but only if the mesh is closed.
	float volume = 0.f;
	for(const auto &part : mesh.parts)
		for(size_t i = 0; i < part.size(); i += 3)
			volume += glm::dot(mesh.positions[part[i]],
						  glm::cross(mesh.positions[part[i + 1]], mesh.positions[part[i + 2]])) /
					  6.f;
	return volume;
}

// A tube bent round the y axis, standing on its corners' grid so that rims meet to the last bit.
MeshData Tube(float radius, float thickness, int segments, int sides)
{
	MeshData mesh;
	for(int i = 0; i < segments; ++i)
		for(int k = 0; k < sides; ++k) {
			const float round = float(i) * 6.2831855f / float(segments), tube = float(k) * 6.2831855f / float(sides);
			const float reach = radius + std::cos(tube) * thickness;
			mesh.positions.emplace_back(std::cos(round) * reach, std::sin(tube) * thickness, std::sin(round) * reach);
			// Relies on the loops adding vertices segment by segment, one a side. The remainders
			// lead the last segment and side back to the first, so the seam shares its vertices
			// and the tube is closed.
			const auto at = [&](int segment, int side) { return uint32_t(segment % segments * sides + side % sides); };
			const uint32_t a = at(i, k), b = at(i, k + 1), c = at(i + 1, k + 1), d = at(i + 1, k);
			mesh.parts[0].insert(mesh.parts[0].end(), {a, b, c, a, c, d});
		}
	return mesh;
}

}

TEST(MeshTools, BuildsQuadsOneAfterTheOther)
{
	MeshBuilder builder;
	MeshTools::BuildQuad(builder, vec3(0.f), 2.f, 3.f);
	MeshTools::BuildQuad(builder, {0, 0, 0}, {0, 1, 0}, {1, 1, 0}, {1, 0, 0});
	const MeshData mesh = builder.CreateMesh();
	EXPECT_THAT(mesh.positions, ElementsAre(vec3(0, 0, 0), vec3(0, 0, 3), vec3(2, 0, 3), vec3(2, 0, 0), vec3(0, 0, 0),
									vec3(0, 1, 0), vec3(1, 1, 0), vec3(1, 0, 0)));
	// The second quad's indexes start at 4, after the four vertices of the first.
	EXPECT_THAT(mesh.parts[0], ElementsAre(0, 1, 2, 0, 2, 3, 4, 5, 6, 4, 6, 7));
	EXPECT_EQ(mesh.normals[0], vec3(0, 1, 0));
	EXPECT_EQ(mesh.normals[7], vec3(0, 0, -1));
}

TEST(MeshTools, JoinsRingsToATube)
{
	MeshBuilder builder;
	MeshTools::BuildRing(builder, 4, vec3(0.f), 1.f, .5f, false);
	MeshTools::BuildRing(builder, 4, vec3(0, 1, 0), 1.f, 1.f, true);
	const MeshData mesh = builder.CreateMesh();
	// A ring of 4 sides has 5 vertices, since the first is repeated at the end to carry u = 1.
	ASSERT_EQ(mesh.positions.size(), 10u);
	EXPECT_NEAR(glm::distance(mesh.positions[1], vec3(0, 0, 1)), 0.f, 1e-6f);
	EXPECT_EQ(mesh.uvs[4], vec2(1.f, .5f));
	// Only the second ring, built with true, adds triangles: two for each of its 4 sides, down to
	// the ring before it.
	EXPECT_EQ(mesh.parts[0].size(), 4u * 6u);
	EXPECT_THAT(std::vector(mesh.parts[0].begin(), mesh.parts[0].begin() + 6), ElementsAre(6, 1, 5, 1, 0, 5));
}

TEST(MeshTools, LeavesOutNormalsThatAreNotOneAVertex)
{
	MeshBuilder builder;
	MeshTools::BuildQuadForGrid(builder, vec3(0.f), vec2(0.f), false, 2);
	EXPECT_TRUE(builder.CreateMesh().normals.empty());
	EXPECT_EQ(builder.CreateMesh().uvs.size(), 1u);
}

TEST(MeshSplitter, ClosesBothHalves)
{
	const MeshData tube = Tube(1.f, .3f, 24, 10);
	// If the tube had a hole of its own, the checks of the halves would say nothing about the
	// splitter.
	ASSERT_TRUE(IsClosed(tube));
	struct Case {
		const char *name;
		Plane plane;
	};
	// The tube reaches from 0.7 to 1.3 around the y axis. An almost upright plane through the
	// middle cuts it twice, an almost level one all the way round, and the one at x = 1.1 only
	// shaves its outside.
	const Case cases[] = {
		{"two discs", {glm::normalize(vec3(1.f, .2f, .1f)), .05f}},
		{"a ring, with corners on the plane", {vec3(0.f, 1.f, 0.f), 0.f}},
		{"a ring", {glm::normalize(vec3(.1f, 1.f, .05f)), .02f}},
		{"a slice off the rim", {vec3(1.f, 0.f, 0.f), -1.1f}},
	};
	for(const Case &one : cases) {
		const auto [above, below] = MeshSplitter::Split(tube, one.plane);
		EXPECT_TRUE(IsClosed(above)) << one.name;
		EXPECT_TRUE(IsClosed(below)) << one.name;
		// An empty half would count as closed and still let the volumes add up.
		EXPECT_GT(std::abs(VolumeOf(above)), .001f) << one.name;
		EXPECT_NEAR(VolumeOf(above) + VolumeOf(below), VolumeOf(tube), 1e-4f) << one.name;
		// The first half is the one on the side to which the normal points; the tolerance allows
		// for rounding on the cut.
		for(const vec3 &position : above.positions)
			EXPECT_GE(glm::dot(one.plane.normal, position) + one.plane.distance, -1e-4f) << one.name;
	}
}

TEST(MeshSplitter, GivesOneEmptyHalfWhenThePlaneMisses)
{
	const MeshData tube = Tube(1.f, .3f, 12, 6);
	// This plane is at y = -5, far below the tube, so everything belongs to the first half.
	const auto [above, below] = MeshSplitter::Split(tube, {vec3(0.f, 1.f, 0.f), 5.f});
	EXPECT_EQ(above.positions.size(), tube.positions.size());
	EXPECT_TRUE(below.positions.empty());
}
