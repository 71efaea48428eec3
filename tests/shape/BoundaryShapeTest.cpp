/*
 * Cuts a square board, gives pieces back and watches what depends on its outline: area, bounds,
 * names, shadow and colliders. The fixture registers the components and holds the stage and style
 * that MakeBoard passes to Init. CutAt finds where a vertical line crosses the outline, slices
 * there and lets the board drop the right part. Returning pieces and fading ghosts need frames to
 * pass before their end state can be checked.
 */
#include "shape/BoundaryShape.h"

#include "engine/base/Files.h"
#include "engine/render/Elements.h"
#include "engine/scene/SceneTest.h"
#include "shape/Components.h"
#include "shape/SquareBoard.h"

namespace {

// A square board of four units, in a scene without a window.
class BoundaryShapeTest : public SceneTest {
protected:
	BoundaryShapeTest() : world(Object::Create("world"))
	{
		Files::SetResourceFolder(BUILD_DIR "/resources");
		RegisterRendering();
		RegisterShapeComponents();
	}

	BoundaryShape &MakeBoard(bool isDemo = false)
	{
		BoundaryShape &board = Object::Create("board", &world).Add<BoundaryShape>();
		board.Init(stage, style, isDemo);
		return board;
	}

	// Slash straight down; the left part stays.
	static RemovedShape *CutAt(BoundaryShape &board, float x)
	{
		// The line runs from 5 to -5 and so passes both edges of the board at 2 and -2. The x must
		// lie within the current outline, as two crossings are read without a check.
		const auto crossings = board.Outline().GetSegmentIntersectionPoints(vec2(x, 5), vec2(x, -5));
		const auto slices = board.Outline().GetSlices(crossings[0], crossings[1]);
		// Tells CreateSlice which side to keep by where the remaining part lies, so the left stays
		// whichever way the outline runs. The force pushes the piece to the right.
		return board.CreateSlice(*slices, slices->Cut(true).TowardsRemaining().x < 0.f, {.force = vec3(1, 0, 0)});
	}

	static float RightEdge(const BoundaryShape &board) { return board.WorldBounds().max.x; }

	Object &world;
	const LevelStageData stage = SquareBoard();
	// Not const, unlike the stage: a test changes the quality between two boards.
	BoardStyle style = BambooStyle();
};

TEST_F(BoundaryShapeTest, LosesPiecesThatFall)
{
	BoundaryShape &board = MakeBoard();
	EXPECT_EQ(board.AreaPercentage(), 1.f);
	EXPECT_FLOAT_EQ(board.FrontZ(), -.18f);
	RemovedShape *piece = CutAt(board, 1.f);
	ASSERT_TRUE(piece);
	// The cut at x = 1 takes 1 * 4 of the 16 square units, which leaves 12 / 16 = .75.
	EXPECT_FLOAT_EQ(board.AreaPercentage(), .75f);
	EXPECT_FLOAT_EQ(RightEdge(board), 1.f);
	EXPECT_EQ(piece->Owner().Name(), "Shape_Removed_0");
	EXPECT_FLOAT_EQ(piece->Outline().Area(), 4.f);
	EXPECT_EQ(CutAt(board, 0.f)->Owner().Name(), "Shape_Removed_1");

	board.Reset();
	EXPECT_EQ(board.AreaPercentage(), 1.f);
	EXPECT_FLOAT_EQ(RightEdge(board), 2.f);
	// A reset also starts the numbering of the pieces again.
	EXPECT_EQ(CutAt(board, 1.f)->Owner().Name(), "Shape_Removed_0");
}

TEST_F(BoundaryShapeTest, GetsPiecesBackOneByOne)
{
	BoundaryShape &board = MakeBoard();
	EXPECT_FALSE(board.GetBackRemovedPiece());
	// Switched on before the cuts, so that both pieces are remembered.
	board.EnableHistory();
	CutAt(board, 1.f);
	CutAt(board, 0.f);
	int returned = 0;
	const Subscription subscription = board.OnPieceReturned.Subscribe([&] { ++returned; });

	// The last piece returns first. Its area counts at once, but the edge stays at 0 until the
	// piece has arrived, and a second request is refused in the meantime.
	ASSERT_TRUE(board.GetBackRemovedPiece());
	EXPECT_FLOAT_EQ(board.AreaPercentage(), .75f);
	EXPECT_NEAR(RightEdge(board), 0.f, 1e-6f);
	EXPECT_FALSE(board.GetBackRemovedPiece());
	Frames(12);
	EXPECT_EQ(returned, 1);
	EXPECT_FLOAT_EQ(RightEdge(board), 1.f);
	EXPECT_FALSE(world.Find("Regenerated Shape"));

	ASSERT_TRUE(board.GetBackRemovedPiece());
	Frames(12);
	EXPECT_EQ(board.AreaPercentage(), 1.f);
	EXPECT_FLOAT_EQ(RightEdge(board), 2.f);
	EXPECT_FALSE(board.GetBackRemovedPiece());
}

// The board must not forget the piece that was on its way back.
TEST_F(BoundaryShapeTest, CanBeCutWhileAPieceComesBack)
{
	BoundaryShape &board = MakeBoard();
	board.EnableHistory();
	CutAt(board, 0.f);
	ASSERT_TRUE(board.GetBackRemovedPiece());
	Frames(3);
	// The returning piece joins the board at once, making it whole up to x = 2, and then the cut
	// at 1 takes a quarter away. That quarter can be fetched back in turn.
	ASSERT_TRUE(CutAt(board, 1.f));
	EXPECT_FALSE(world.Find("Regenerated Shape"));
	Frames(12);
	EXPECT_FLOAT_EQ(RightEdge(board), 1.f);
	EXPECT_FLOAT_EQ(board.AreaPercentage(), .75f);
	ASSERT_TRUE(board.GetBackRemovedPiece());
	Frames(12);
	EXPECT_FLOAT_EQ(RightEdge(board), 2.f);
}

TEST_F(BoundaryShapeTest, FollowsThePlayersQuality)
{
	// The comma makes the board first and then looks for a shadow, which the fixture's initial
	// quality does not give.
	EXPECT_FALSE((MakeBoard(), world.Find("Shadow")));
	style.quality = {};
	BoundaryShape &board = MakeBoard();
	Object *shadow = world.Find("Shadow");
	ASSERT_TRUE(shadow);
	const auto right = [&] { return shadow->Get<MeshRenderer>()->WorldBounds().max.x; };
	const float before = right();
	CutAt(board, 1.f);
	// The shadow's right edge moves with the board's, from 2 to 1.
	EXPECT_FLOAT_EQ(right(), before - 1.f);
	board.Reset();
	EXPECT_FLOAT_EQ(right(), before);
	board.Destroy();
	EXPECT_FALSE(world.Find("Shadow"));
}

TEST_F(BoundaryShapeTest, LosesGhostsThatLookLikeIt)
{
	BoundaryShape &board = MakeBoard();
	board.SetPiecesAreGhosts(true);
	const MeshRenderer &piece = CutAt(board, 1.f)->GetMeshRenderer();
	Frames(20);
	EXPECT_FLOAT_EQ(piece.color.a, .5f);
	// The ghost keeps the board's textures but needs blended shading for its half transparency to
	// show.
	for(const MCMaterialType part : {Bottom, Top, Cut}) {
		EXPECT_EQ(piece.materials[part]->shading, Shading::LitBlended);
		EXPECT_EQ(piece.materials[part]->texture, board.GetMeshRenderer().materials[part]->texture);
	}
}

TEST_F(BoundaryShapeTest, IsOnlyAPictureInMenus)
{
	BoundaryShape &board = MakeBoard(true);
	EXPECT_FALSE(board.GetCollider());
	EXPECT_FLOAT_EQ(board.WorldBounds().Size().z, .26f);
}

TEST_F(BoundaryShapeTest, SwitchesAPiecesColliderForAWhile)
{
	RemovedShape *piece = CutAt(MakeBoard(), 1.f);
	// With the game's time standing still the collider must come back all the same, so the .25 is
	// counted in real frame time and runs out between the 10th and the 20th frame.
	Clock::SetScale(0.f);
	piece->EnableCollider(false, .25f);
	Frames(10);
	EXPECT_FALSE(piece->GetCollider()->IsEnabled());
	Frames(10);
	EXPECT_TRUE(piece->GetCollider()->IsEnabled());
}

}
