/*
 * Checks the meshes that BuildCircleMesh makes, first in a scene where discs change their size,
 * then on a ring built from given angles. The mesh is rebuilt in a frame, so each change is
 * followed by a short wait.
 */
#include "play/PlayedGame.h"

namespace {

using CircleMeshTest = PlayedGame;

}

TEST_F(CircleMeshTest, DiscsAndRingsFollowTheirValues)
{
	struct Range {
		const char *node;
		float least, most;
		// Starting values beyond the expected sizes, so that the first measurement replaces both.
		float seenLeast = 9.f, seenMost = 0.f;
	};
	Range ranges[] = {{"growing", 0.f, .9f}, {"cornered", .78f, .9f}, {"wobbling", .74f, 1.06f}};
	Do("scene Circles\nuntil scene Circles 10");
	// 35 looks, 0.2 seconds apart, cover seven seconds of movement.
	for(int i = 0; i < 35; ++i) {
		Do("wait 0.2");
		for(Range &range : ranges) {
			const vec3 size = Object::FindInScene(range.node)->Get<MeshRenderer>()->mesh->LocalBounds().Size();
			range.seenLeast = std::min(range.seenLeast, size.x / 2.f);
			range.seenMost = std::max(range.seenMost, size.x / 2.f);
		}
	}
	for(const Range &range : ranges) {
		EXPECT_NEAR(range.seenLeast, range.least, .1f) << range.node;
		EXPECT_NEAR(range.seenMost, range.most, .03f) << range.node;
	}
}

TEST_F(CircleMeshTest, ARingConsistsOfWholeElements)
{
	Object &object = Object::Create("Ring");
	MeshRenderer &picture = object.Add<MeshRenderer>();
	BuildCircleMesh &ring = object.Add<BuildCircleMesh>();
	// An element spans 6 degrees and has two triangles. 0 to 95 holds 15 whole ones: 30 triangles
	// and 2 * 16 = 32 places. Caps add an element at either end, so 1 to 96 gives 17. A full
	// circle shares its first and last places: 60 elements, 120 places.
	const struct {
		float from, to;
		bool addCaps;
		size_t places, triangles; // none: it isn't shown
	} cases[] = {
		{0.f, 360.f, true, 120, 120},
		{-5.f, 400.f, false, 120, 120},
		{0.f, 359.f, false, 120, 118},
		{0.f, 90.f, false, 32, 30},
		{0.f, 95.f, false, 32, 30},
		{0.f, 96.f, false, 34, 32},
		{1.f, 96.f, true, 36, 34},
		{0.f, 5.f, false, 0, 0},
		{354.f, 360.f, true, 0, 0},
		{90.f, 10.f, true, 0, 0},
	};
	for(const auto &one : cases) {
		SCOPED_TRACE(std::to_string(one.from) + " to " + std::to_string(one.to));
		ring.startAngle = one.from;
		ring.endAngle = one.to;
		ring.addCaps = one.addCaps;
		Do("wait 0.02");
		EXPECT_EQ(picture.IsEnabled(), one.places > 0);
		if(one.places > 0) {
			EXPECT_EQ(picture.mesh->Data().positions.size(), one.places);
			EXPECT_EQ(picture.mesh->Data().parts[0].size(), one.triangles * 3);
		}
	}

	// As many elements as before, but with ends now, which lie beyond both angles and show their own part of the
	// picture.
	ring.startAngle = 0.f;
	ring.endAngle = 120.f;
	ring.addCaps = false;
	Do("wait 0.02");
	ring.addCaps = true;
	ring.uv2 = vec2(0.f, .5f);
	Do("wait 0.02");
	// Caps and picture part alone don't cause a rebuild: the 20 elements still have 2 * 21 places.
	// The forced one adds two ends and 4 places.
	EXPECT_EQ(picture.mesh->Data().positions.size(), 42u);
	ring.ForceRefreshMesh();
	Do("wait 0.02");
	const MeshData &mesh = picture.mesh->Data();
	ASSERT_EQ(mesh.positions.size(), 46u);
	EXPECT_LT(mesh.positions[43].x, -.05f);
	EXPECT_LT(mesh.positions[45].y, -.32f);
	EXPECT_EQ(mesh.uvs[41], vec2(0.f, .5f));
	EXPECT_EQ(mesh.uvs[45], vec2(1.f, .5f));

	// It turns, and stays as long.
	ring.startAngle = 180.f;
	ring.endAngle = 300.f;
	Do("wait 0.02");
	// New angles are noticed without forcing, even though the length is still 120 degrees.
	EXPECT_NEAR(picture.mesh->Data().positions[0].y, -.5f, 1e-4f);
}
