/*
 * Cuts a square test board and checks what becomes of the iron, wood and fire on it. Tests place
 * bars and iron edges through the keeper, cut with Cut or slice a shape directly, and then read
 * areas, outlines and detachment. Others ask an obstacle whether it stops a slash, or let frames
 * pass to see it burn or move. What a cut can take away is held through Ref, which can be tested
 * before use.
 */
#include "BoardTest.h"

#include "core/EventManager.h"
#include "core/Math.h"
#include "engine/physics/Body.h"

namespace {

class ObstacleTest : public BoardTest {
protected:
	// A bar around its place.
	static LevelObstacleData Bar(vec2 position, vec2 halfSize, ObstacleType type = ObstacleType::Iron)
	{
		LevelObstacleData data;
		data.type = type;
		data.position = position;
		// Corners are relative to the position and run clockwise from the upper left. The sizes
		// are halves, so vec2(.8f, .1f) makes a bar 1.6 wide and .2 high.
		data.points = {vec3(-halfSize.x, halfSize.y, 0), vec3(halfSize.x, halfSize.y, 0),
			vec3(halfSize.x, -halfSize.y, 0), vec3(-halfSize.x, -halfSize.y, 0)};
		return data;
	}
};

TEST_F(ObstacleTest, LosesWhatLiesOnTheFallingPiece)
{
	LevelObstacleData data = Bar(vec2(0.f), vec2(.8f, .1f));
	data.angle = 90.f;
	const Ref<Obstacle> bar = keeper.AddObstacle(data);
	// Turned by 90 degrees, the bar reaches from y = -.8 to .8. The cut at -.5 takes .3 of its
	// 1.6, and the side of the third argument, (0, 1), stays, hence 1.3 / 1.6 below.
	Cut(vec2(-3, -.5), vec2(3, -.5), vec2(0, 1));
	ASSERT_TRUE(bar);
	EXPECT_FALSE(bar->isDetached());
	EXPECT_NEAR(bar->shape().AreaPercentage(), 1.3f / 1.6f, .001f);
	EXPECT_TRUE(bar->shape().BoardOutline().PointIsInside(vec2(0, .7f)));
	EXPECT_FALSE(bar->shape().BoardOutline().PointIsInside(vec2(0, -.7f)));
}

// A cut that only nicks a corner must not take the rest.
TEST_F(ObstacleTest, KeepsItsBodyWhenACornerIsNicked)
{
	LevelObstacleData data = Bar(vec2(.8f, 0.f), vec2(.8f, .12f));
	data.angle = 90.f;
	const Ref<Obstacle> bar = keeper.AddObstacle(data);
	// The upright bar covers x .68 to .92 and ends at y = -.8. The line climbs by 1/8 and reaches
	// -.8 at x = .8 and -.785 at x = .92, so it takes a triangle .12 wide and .015 high.
	Cut(vec2(-4, -1.4), vec2(4, -.4), vec2(0, 1));
	ASSERT_TRUE(bar);
	EXPECT_GT(bar->shape().AreaPercentage(), .9f);
}

TEST_F(ObstacleTest, APlaneCutsItLikeALine)
{
	const std::vector<ShapePoint> below = {
		{.x = -3.f, .y = -.5f}, {.x = 3.f, .y = -.5f}, {.x = 3.f, .y = -3.f}, {.x = -3.f, .y = -3.f}};
	LevelObstacleData data = Bar(vec2(.5f, 0.f), vec2(.8f, .1f));
	data.angle = 90.f;
	ObstacleShape &shape = *keeper.AddObstacle(data).Owner().Get<ObstacleShape>();
	// A line at y = 2 passes above the bar, whose top is at .8, so there is no piece to return.
	EXPECT_FALSE(shape.Slice(vec2(-3, 2), vec2(3, 2), Math::MakeSlicePlane(vec2(-3, 2), vec2(3, 2), 10.f), below));
	const vec2 from(3, -.5), to(-3, -.5);
	const Object *piece = shape.Slice(from, to, Math::MakeSlicePlane(from, to, 10.f), below);
	ASSERT_TRUE(piece);
	EXPECT_NEAR(shape.AreaPercentage(), 1.3f / 1.6f, .001f);
	const Bounds stays = shape.GetMeshRenderer().WorldBounds(), falls = piece->Get<MeshRenderer>()->WorldBounds();
	EXPECT_NEAR(stays.min.y, -.5f, 1e-4);
	EXPECT_NEAR(stays.max.y, .8f, .05f);
	EXPECT_NEAR(falls.max.y, -.5f, 1e-4);
	EXPECT_NEAR(falls.Center().x, .5f, .01f);
}

TEST_F(ObstacleTest, FallsWithItsGround)
{
	const Ref<IronEdge> edge = keeper.AddIronEdge(0);
	const Ref<Obstacle> rider = keeper.AddObstacle(Bar(vec2(0.f, -1.f), vec2(.3f, .1f)));
	// The rider at y = -1 lies below the cut, on the part that falls.
	Cut(vec2(-3, -.5), vec2(3, -.5), vec2(0, 1), vec3(0, 2, 0));
	EXPECT_TRUE(rider->isDetached());
	EXPECT_TRUE(rider->Owner().GetAbove<RemovedShape>());

	// Hard cuts throw things off, also what is left of one by less than a tenth.
	const Ref<Obstacle> flyer = keeper.AddObstacle(Bar(vec2(0.f, 1.5f), vec2(.3f, .1f)));
	// Reaches from y = .4 to 1.6. The cut at .5 leaves .1 of 1.2, about 8 percent, which is too
	// little to stay.
	const Ref<Obstacle> stump = keeper.AddObstacle(Bar(vec2(-1.f, 1.f), vec2(.1f, .6f)));
	Cut(vec2(-3, .5), vec2(3, .5), vec2(0, 0), vec3(0, 9, 0));
	for(const MoveableObject *gone : std::initializer_list<MoveableObject *>{flyer.Get(), stump.Get(), edge.Get()}) {
		EXPECT_TRUE(gone->isDetached());
		ASSERT_TRUE(gone->Owner().Get<Body>());
		EXPECT_GT(gone->Owner().Get<Body>()->Velocity().y, 9.f);
	}
	EXPECT_TRUE(keeper.obstacles().empty());
	// Three bars are gone, but only the stump lay across a line; those that fell whole are not
	// reported as sliced.
	EXPECT_EQ(keeper.sliced, std::vector<std::string>{"IronObstacle"});
}

TEST_F(ObstacleTest, StopsSlashes)
{
	const Slash slash{vec2(0, 3), vec2(0, -3)}, power{slash.from, slash.to, SlashType::PowerSlash},
		beside{slash.from, slash.to, SlashType::Normal, true};
	const Obstacle &iron = keeper.AddObstacle(Bar(vec2(0.f), vec2(.5f, .1f)));
	// TestBody answers for the iron and TestSlash for the flames, so plain iron stops a slash only
	// in the first.
	const SlashHit hit = iron.TestBody(slash);
	EXPECT_EQ(hit.effect, SlashHit::Effect::Iron);
	EXPECT_EQ(hit.name, "IronObstacle");
	EXPECT_NEAR(std::abs(hit.contact.y), .1f, 1e-5);
	EXPECT_FALSE(iron.TestBody(power).StopsSlash());
	EXPECT_FALSE(iron.TestBody(beside).StopsSlash());
	EXPECT_FALSE(iron.TestSlash(slash).StopsSlash());
	EXPECT_FALSE(keeper.AddObstacle(Bar(vec2(0.f), vec2(.5f, .1f), ObstacleType::Wood)).TestBody(slash).StopsSlash());

	LevelObstacleData burning = Bar(vec2(0.f), vec2(.5f, .1f));
	burning.settings.actionMode = ObjectActionMode::Fire;
	const Obstacle &fire = keeper.AddObstacle(burning);
	EXPECT_EQ(fire.TestSlash(power).effect, SlashHit::Effect::Damage);
	EXPECT_EQ(fire.TestSlash(slash).name, "FireObstacle");

	const IronEdge &edge = keeper.AddIronEdge(0);
	EXPECT_EQ(edge.TestBody(slash).name, "IronEdge");
	EXPECT_NEAR(edge.TestBody(slash).contact.y, 2.f, .3f);
	EXPECT_FALSE(edge.TestBody({vec2(-3, 0), vec2(3, 0)}).StopsSlash());

	// What has vanished is still there, but an edge is then free.
	LevelObjectActionSettings vanished;
	vanished.actionMode = ObjectActionMode::Invisible;
	vanished.isModeOn = true;
	LevelObstacleData hidden = Bar(vec2(0.f), vec2(.5f, .1f));
	hidden.settings = vanished;
	EXPECT_TRUE(keeper.AddObstacle(hidden).TestBody(slash).StopsSlash());
	EXPECT_FALSE(keeper.AddIronEdge(0, vanished).TestBody(slash).StopsSlash());
}

TEST_F(ObstacleTest, IronEdgesMeetWithoutAGap)
{
	for(const int corner : {0, 1})
		stage.shape.points[corner].type = ShapePointType::Iron;
	MakeBoard();
	const IronEdge &top = keeper.AddIronEdge(0), &right = keeper.AddIronEdge(1);
	// The inner corner that they share, and the end that stands alone.
	const auto corner = [](const IronEdge &edge, int i) { return edge.shape().BoardOutline().points[i].ToVector2(); };
	// Iron is .2 thick. Where two iron edges meet, both end at the inner corner (1.8, 1.8);
	// without an iron neighbour the top one runs straight to the rim at x = -2.
	EXPECT_LT(glm::distance(corner(top, 2), vec2(1.8f)), 1e-4f);
	EXPECT_LT(glm::distance(corner(right, 3), vec2(1.8f)), 1e-4f);
	EXPECT_LT(glm::distance(corner(top, 3), vec2(-2.f, 1.8f)), 1e-4f);
}

// On a slanted rim it lies on the slope, and stars come to the very edge. The face of a cut is steep.
TEST_F(ObstacleTest, IronTurnsStarsBackUnlessTheRimIsSlanted)
{
	const auto highestStar = [&](float upperInset, bool isCut) {
		stage.shape.meshSettings.upperInset = upperInset;
		MakeBoard();
		if(isCut)
			Cut(vec2(-3, 1.5), vec2(3, 1.5), vec2(0.f));
		const auto &corners = keeper.board->Outline().points;
		// Outlines run clockwise, so the iron of the top edge is added to the corner at its left
		// end. After a cut that edge lies at 1.5 instead of 2.
		const auto top = std::ranges::find_if(
			corners, [&](const ShapePoint &corner) { return corner.x < 0.f && corner.y == (isCut ? 1.5f : 2.f); });
		keeper.AddIronEdge(int(top - corners.begin()));
		const Star &star = AddStar(StarType::Standard, vec2(0.f), 90.f);
		float highest = 0.f;
		for(int i = 0; i < 64 * 4; ++i) {
			Frames(1);
			highest = std::max(highest, star.position().y);
		}
		keeper.RemoveObject(*keeper.Objects().ironEdges.front());
		return highest + star.radius();
	};
	// Upright iron holds the star .2 below the rim: at 1.8 on the whole board, at 1.3 under a cut
	// at 1.5.
	EXPECT_NEAR(highestStar(0.f, false), 1.8f, .05f);
	EXPECT_NEAR(highestStar(.1f, false), 2.f, .05f);
	EXPECT_NEAR(highestStar(.1f, true), 1.3f, .05f);
}

TEST_F(ObstacleTest, ASplinterOfAnIronEdgeFallsOff)
{
	for(const float x : {-1.2f, -1.7f}) {
		MakeBoard();
		const Ref<IronEdge> edge = keeper.AddIronEdge(0);
		Cut(vec2(x, 3.f), vec2(x, -3.f), vec2(-1.9f, 0.f));
		// The kept left end of the top edge is .8 long for x = -1.2 and stays; for -1.7 it is .3
		// long and falls.
		EXPECT_EQ(edge->isDetached(), x < -1.6f);
	}
}

TEST_F(ObstacleTest, FloatsBesideTheBoardUntilAPowerSlashCutsIt)
{
	LevelObstacleData data = Bar(vec2(0.f, 4.f), vec2(1.f, .1f));
	data.unbinded = true;
	Obstacle &bar = keeper.AddObstacle(data);
	const Slash slash{vec2(.6f, 5.f), vec2(.6f, 3.f), SlashType::PowerSlash, true};
	// The bar reaches from x = -1 to 1, so the slash at .6 takes .4 of 2 and leaves .8. TestBody
	// only reports what would happen; CutInAir makes the cut.
	EXPECT_EQ(bar.TestBody(slash).effect, SlashHit::Effect::Through);
	EXPECT_EQ(bar.TestBody({vec2(0, 5), vec2(0, 3), SlashType::PowerSlash, true}).name, "IronObstacleStand");
	bar.CutInAir(slash);
	EXPECT_NEAR(bar.shape().AreaPercentage(), .8f, .001f);
}

// Flames warn before they hurt, and hurt until they are gone.
TEST_F(ObstacleTest, BurnsByTurns)
{
	LevelObstacleData data = Bar(vec2(0.f), vec2(.5f, .1f));
	data.settings = {};
	data.settings.actionMode = ObjectActionMode::Fire;
	data.settings.modeInterval = 2.f;
	const Obstacle &bar = keeper.AddObstacle(data);
	int shown = 0;
	// On counts 1 and off counts 100, so 101 means one change each.
	const Subscription heard = EventManager::OnObjectActionFireStatusChanged.Subscribe(
		[&](MoveableObject *, bool isOn) { shown += isOn ? 1 : 100; });
	float time = 0.f;
	const auto at = [&](float until) {
		// Time goes on from call to call, so the moments asked for must rise.
		for(; time < until - .001f; time += 1.f / 64.f)
			Frames(1);
		return bar.isBurning();
	};
	EXPECT_TRUE(at(2.4f));
	EXPECT_FALSE(at(2.6f));
	EXPECT_FALSE(at(4.7f));
	EXPECT_TRUE(at(4.9f));
	EXPECT_EQ(shown, 101);

	EventManager::DragonBreathPowerUpUsed(Direction::Forward, 8.f);
	EXPECT_FALSE(at(9.f));
	// Comes at 9 s, while the first wind would last until 12.9. The second counts its own 8 s and
	// ends at 17.
	EventManager::DragonBreathPowerUpUsed(Direction::Reverse, 8.f);
	EXPECT_FALSE(at(16.9f));
	EXPECT_TRUE(at(17.1f));
}

TEST_F(ObstacleTest, GivesWayToAStarThatItWouldSqueeze)
{
	LevelObstacleData data = Bar(vec2(0.f), vec2(.1f, 1.5f));
	data.pathData.points = {vec3(-1.f, 0, 0), vec3(1.7f, 0, 0)};
	data.pathData.spline = false;
	const Obstacle &block = keeper.AddObstacle(data);
	const Star &star = AddStar(StarType::Standard, vec2(1.f, 0.f), 90.f);
	float farthest = -2.f;
	for(int i = 0; i < 64 * 20; ++i) {
		Frames(1);
		farthest = std::max(farthest, block.position().x);
		ASSERT_TRUE(keeper.board->Outline().PointIsInside(star.position()));
	}
	// The path leads to x = 1.7, but the star between the block and the right rim turns it back
	// sooner. The lower bound shows that the block moved at all.
	EXPECT_LT(farthest, 1.4f);
	EXPECT_GT(farthest, .5f);
}

}
