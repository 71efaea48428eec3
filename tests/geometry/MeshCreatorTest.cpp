#include "geometry/MeshCreator.h"

#include <gtest/gtest.h>

#include "core/Utils.h"

namespace {

constexpr MeshCreatorSettings SLAB{.1f, 0.f, .05f, .05f, .2f, .04f};

MeshCreator Square()
{
	MeshCreator slab;
	slab.Create(std::vector<ShapePoint>{{-2, 2}, {2, 2}, {2, -2}, {-2, -2}}, SLAB);
	return slab;
}

TEST(MeshCreator, BevelsTheRim)
{
	const MeshCreator slab = Square();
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
	MeshCreator slab = Square();
	EXPECT_LT(slab.MinTextureOffset().x, slab.MaxTextureOffset().x);
	slab.InitMainShapeExtraTextureOffset(vec2(.1f, -.1f));
	slab.InitMainShapeExtraTextureOffset(vec2(.2f, .2f));
	ASSERT_TRUE(slab.Cut({vec2(0, 2), vec2(0, -2)}));
	MeshCreator piece;
	ASSERT_TRUE(piece.Create(slab));
	for(const MeshCreator *part : {&slab, &piece}) {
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
	MeshCreator slab = Square();
	// The left half stays.
	ASSERT_TRUE(slab.Cut({vec2(0, 2), vec2(0, -2)}));
	const float right[] = {0.f, -.075f, -.1125f};
	for(int layer : {SubLayer, UpperLayer, SupperLayer}) {
		float x = -9.f;
		for(const vec3 &corner : slab.GetSnapShot().vertices[layer])
			x = std::max(x, corner.x);
		EXPECT_NEAR(x, right[layer], 1e-5f);
	}
	EXPECT_EQ(slab.Mesh().parts[MCMaterialType::Cut].size(), 12u);
	// A later cut leaves the rest of the face as it is.
	ASSERT_TRUE(slab.Cut({vec2(-2, 0), vec2(0, 0)}));
	EXPECT_EQ(slab.Mesh().parts[MCMaterialType::Cut].size(), 24u);
}

TEST(MeshCreator, GivesSliversAFront)
{
	MeshCreator sliver = Square(), rest;
	// What stays lies between the outline and the rim of the front.
	ASSERT_TRUE(sliver.Cut({vec2(-1.97f, 2), vec2(-1.97f, -2)}));
	ASSERT_TRUE(rest.Create(sliver));
	EXPECT_TRUE(sliver.GetSnapShot().vertices[SupperLayer].empty());
	EXPECT_FALSE(sliver.Mesh().parts[Top].empty());
	EXPECT_EQ(rest.GetSnapShot().vertices[SupperLayer].size(), 4u);
}

TEST(MeshCreator, RefusesASlashThatEndsInside)
{
	MeshCreator slab = Square(), piece;
	EXPECT_FALSE(slab.DoesAllowCut({vec2(0, 2), vec2(0, -1)}));
	EXPECT_FALSE(slab.Cut({vec2(0, 2), vec2(0, -1)}));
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
