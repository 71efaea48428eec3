#include "geometry/MeshCreator.h"

#include <gtest/gtest.h>

#include "core/Utils.h"

namespace {

constexpr MeshCreatorSettings SLAB{.1f, 0.f, .05f, .05f, .2f, .04f};

// A square slab with its outline.
struct Square : MeshCreator {
	Square() { Create(outline.points, SLAB); }

	// Cut from edge to edge; what lies to the right stays.
	bool Cut(vec2 from, vec2 to)
	{
		const vec2 beyond = glm::normalize(to - from);
		const auto crossings = outline.GetSegmentIntersectionPoints(from - beyond, to + beyond);
		const auto slices = outline.GetSlices(crossings[0], crossings[1]);
		const bool firstStays = glm::distance(slices->cut.start, from) < glm::distance(slices->cut.end, from);
		outline.points = firstStays ? slices->first : slices->second;
		return MeshCreator::Cut(*slices, firstStays);
	}

	// Slashes may come near to corners that a cut made.
	ShapeOutline outline{{{-2, 2, {}, 0, -1}, {2, 2, {}, 1, -1}, {2, -2, {}, 2, -1}, {-2, -2, {}, 3, -1}}};
};

TEST(MeshCreator, BevelsTheRim)
{
	const Square slab;
	const MeshSnapShot &rings = slab.GetSnapShot();
	EXPECT_EQ(slab.Settings().baseHeight, 0.f);
	ASSERT_EQ(rings.vertices[SubLayer].size(), 8u);
	EXPECT_NEAR(glm::distance(rings.vertices[SubLayer][0], rings.vertices[SubLayer][1]), .04f, 1e-5f);
	ASSERT_EQ(rings.vertices[SupperLayer].size(), 4u);
	EXPECT_LT(glm::distance(rings.vertices[SupperLayer][1], vec3(1.95f, 1.95f, -.15f)), 1e-5f);
	EXPECT_TRUE(slab.Mesh().parts[MCMaterialType::Cut].empty());
}

// The texture lies straight on the front, and its place stays with the pieces, so that nothing drawn on the board
// jumps.
TEST(MeshCreator, KeepsTheTextureInPlace)
{
	Square slab;
	EXPECT_LT(slab.MinTextureOffset().x, slab.MaxTextureOffset().x);
	slab.InitMainShapeExtraTextureOffset(vec2(.1f, -.1f));
	slab.InitMainShapeExtraTextureOffset(vec2(.2f, .2f));
	ASSERT_TRUE(slab.Cut(vec2(0, 2), vec2(0, -2)));
	MeshCreator piece;
	ASSERT_TRUE(piece.Create(slab));
	for(const MeshCreator *part : std::initializer_list<const MeshCreator *>{&slab, &piece}) {
		const MeshData &mesh = part->Mesh();
		for(size_t i = 0; i < mesh.positions.size(); ++i) {
			const bool isFlat = std::abs(mesh.normals[i].z) == 1.f;
			const vec2 place = vec2(mesh.positions[i]) * .1f + vec2(.6f, .4f);
			ASSERT_TRUE(!isFlat || glm::distance(mesh.uvs[i], place) < 1e-5f);
		}
	}
}

TEST(MeshCreator, LeansTheCutFaceTowardsWhatStays)
{
	Square slab;
	// The left half stays.
	ASSERT_TRUE(slab.Cut(vec2(0, 2), vec2(0, -2)));
	const float right[] = {0.f, -.075f, -.1125f};
	for(int layer : {SubLayer, UpperLayer, SupperLayer}) {
		float x = -9.f;
		for(const vec3 &corner : slab.GetSnapShot().vertices[layer])
			x = std::max(x, corner.x);
		EXPECT_NEAR(x, right[layer], 1e-5f);
	}
	EXPECT_EQ(slab.Mesh().parts[MCMaterialType::Cut].size(), 12u);
	// A later cut leaves the rest of the face as it is.
	ASSERT_TRUE(slab.Cut(vec2(-2, 0), vec2(0, 0)));
	EXPECT_EQ(slab.Mesh().parts[MCMaterialType::Cut].size(), 24u);
}

// The cut ends beside a notch and leans towards the tip beyond it, which is no part of the falling piece.
TEST(MeshCreator, LeavesTheTipBeyondANotch)
{
	const vec2 tip(-1.3f, 1.5f);
	const ShapeOutline outline{{{0, 3}, {2, 0}, {-1.9f, 0}, {-.8f, 1.5f}, {tip.x, tip.y}}};
	const auto crossings = outline.GetSegmentIntersectionPoints(vec2(2.5f, -.2f), vec2(-.86f, 1.42f));
	ASSERT_EQ(crossings.size(), 2u);
	const auto slices = outline.GetSlices(crossings[0], crossings[1]);
	MeshCreator slab, piece;
	slab.Create(outline.points, {.16f, 0.f, .06f, .07f, 0.f, .05f});
	ASSERT_TRUE(slab.Cut(*slices, true));
	ASSERT_TRUE(piece.Create(slab));
	for(const std::vector<vec3> &ring : piece.GetSnapShot().vertices)
		for(const vec2 corner : ring)
			EXPECT_GT(glm::distance(corner, tip), .2f);
}

TEST(MeshCreator, GivesSliversAFront)
{
	Square sliver;
	MeshCreator rest;
	// What stays lies between the outline and the rim of the front.
	ASSERT_TRUE(sliver.Cut(vec2(-1.97f, 2), vec2(-1.97f, -2)));
	ASSERT_TRUE(rest.Create(sliver));
	EXPECT_TRUE(sliver.GetSnapShot().vertices[SupperLayer].empty());
	EXPECT_FALSE(sliver.Mesh().parts[Top].empty());
	EXPECT_EQ(rest.GetSnapShot().vertices[SupperLayer].size(), 4u);
}

TEST(MeshCreator, RefusesASlashThatEndsInside)
{
	Square slab;
	MeshCreator piece;
	const CutLine cut{vec2(0, 2), vec2(0, -1)};
	EXPECT_FALSE(slab.DoesAllowCut(cut));
	EXPECT_FALSE(slab.MeshCreator::Cut({{}, {}, cut}, true));
	EXPECT_FALSE(piece.Create(slab));
}

TEST(MeshCreatorSettings, AreInheritedAndStoredValueByValue)
{
	pugi::xml_document document;
	document.load_string("<mesh><bs>0</bs><cb>0.05</cb><other>7</other></mesh>");
	MeshCreatorSettings settings = MeshCreatorSettings::FromXML(document.child("mesh"));
	EXPECT_EQ(settings.GetXMLString(), "<mesh><bs>0</bs><cb>0.05</cb></mesh>");
	settings.Merge(SLAB);
	EXPECT_EQ(settings, (MeshCreatorSettings{.1f, 0.f, .05f, .05f, 0.f, .05f}));
	EXPECT_EQ(MeshCreatorSettings().GetXMLString(), "");
	document.load_string("<mesh><uh>high</uh></mesh>");
	EXPECT_THROW(MeshCreatorSettings::FromXML(document.child("mesh")), FormatError);
}

}
