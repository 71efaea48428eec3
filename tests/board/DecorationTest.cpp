/*
 * Checks what a cut does to decorations on the board: one on the staying side is left alone, one
 * on the line is split in two, and one on the falling side goes with the piece or is thrown off,
 * depending on the force.
 */
#include "BoardTest.h"

#include "board/DecorativeObject.h"

namespace {

class DecorationTest : public BoardTest {
protected:
	Ref<DecorativeObject> Put(vec2 place)
	{
		LevelDecalData data;
		data.position = place;
		data.scale = vec2(1.f);
		data.unbinded = true;
		auto &decoration = *Template::Instantiate("Decoration")->Get<DecorativeObject>();
		// Forty by forty pixels of four bytes, all opaque white.
		const auto picture = std::make_shared<Texture>(ivec2(40), PixelBytes(40 * 40 * 4, 255));
		decoration.Init(&keeper, *keeper.board, data, *Sprite::Of(picture));
		keeper.List(decoration);
		return decoration;
	}
	int CountPieces() const
	{
		return int(std::ranges::count_if(
			world.Children(), [](const Object *child) { return child->Name().ends_with(" Piece"); }));
	}
};

}

TEST_F(DecorationTest, ACutLeavesItSplitsItOrTakesItAlong)
{
	// The cut at x = .5 passes through the picture at .6 only.
	const Ref<DecorativeObject> left = Put({-1.f, 0.f}), hit = Put({.6f, 0.f}), right = Put({1.5f, 0.f});
	EXPECT_FALSE(hit->TestBody({vec2(.6f, 3.f), vec2(.6f, -3.f)}).StopsSlash());
	Cut({.5f, 3.f}, {.5f, -3.f}, {-1.f, 0.f}, vec3(1.f, 0.f, 0.f));
	Frames(1);
	EXPECT_FALSE(hit);
	EXPECT_EQ(CountPieces(), 2);
	// A soft cut leaves what stood on the piece there.
	EXPECT_EQ(right->Owner().Parent()->Name(), "Shape_Removed_0");
	// The split one and the one carried off have left the list.
	ASSERT_EQ(keeper.others().size(), 1u);
	EXPECT_EQ(keeper.others()[0].Get(), left.Get());

	// A hard one throws it off.
	Cut({-.5f, 3.f}, {-.5f, -3.f}, {0.f, 0.f}, vec3(-9.f, 0.f, 0.f));
	EXPECT_TRUE(left->isDetached());
	EXPECT_EQ(left->Owner().Parent(), &world);
}
