#include "play/PlayedGame.h"

namespace {

using CircleMeshTest = PlayedGame;

}

TEST_F(CircleMeshTest, DiscsAndRingsFollowTheirValues)
{
	struct Range {
		const char *node;
		float least, most;
		float seenLeast = 9.f, seenMost = 0.f;
	};
	Range ranges[] = {{"growing", 0.f, .9f}, {"cornered", .78f, .9f}, {"wobbling", .74f, 1.06f}};
	Do("scene Circles\nuntil scene Circles 10");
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
