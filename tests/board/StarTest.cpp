/*
 * Moves stars over a board and checks their size, speed, bouncing, splitting and end. The long
 * test sets ten stars loose on boards from the level data and cuts those boards at random while
 * time passes, counting whenever a star is outside the outline. CutSomewhere chooses these cuts
 * and may decline, so the number made is kept and checked as well.
 */
#include "BoardTest.h"

#include "core/Math.h"
#include "engine/base/Random.h"
#include "engine/physics/Body.h"
#include "level/authoring/LevelSource.h"
#include "level/authoring/StageCheck.h"

namespace {

class StarTest : public BoardTest {
protected:
	// Slash anywhere, where the rules allow it: past all stars, which end up on one side.
	void CutSomewhere()
	{
		// The end lies around the mirror image of the start, which keeps the middle of the line
		// within 3 of the origin.
		const vec2 from = Random::InsideUnitCircle() * 8.f, to = -from + Random::InsideUnitCircle() * 6.f;
		const ShapeOutline &outline = keeper.board->Outline();
		const auto crossings = outline.GetSegmentIntersectionPoints(from, to);
		if(crossings.size() != 2)
			return;
		const auto slices = outline.GetSlices(crossings[0], crossings[1]);
		if(!slices || !keeper.board->DoesAllowCut(slices->cut))
			return;
		const vec2 home = keeper.stars()[0]->position();
		// Whichever slice holds the first star must hold them all. Its place is then handed to Cut
		// as the side to keep.
		const bool isFirst = Math::PointInPolygon(home, slices->first);
		for(const Ref<Star> &star : keeper.stars())
			if(star->TestSlash({from, to}).StopsSlash() ||
				Math::PointInPolygon(star->position(), slices->first) != isFirst)
				return;
		Cut(from, to, home);
		++cuts;
	}

	int cuts = 0;
};

// The tools that judge levels count with the same creatures.
TEST_F(StarTest, AreAsLargeAndFastAsLevelsExpect)
{
	for(StarType type :
		{StarType::Standard, StarType::Fast, StarType::Big, StarType::Ghost, StarType::Bamboo, StarType::Saw}) {
		const Star &star = AddStar(type, vec2(0.f), 90.f);
		EXPECT_NEAR(star.radius(), StageCheck::StarRadius(type), 1e-4) << NameOf(type);
		// Heading straight up, the star has its whole speed in y.
		EXPECT_NEAR(star.velocity().y, StageCheck::StarSpeed(type), 1e-4) << NameOf(type);
	}
}

TEST_F(StarTest, BouncesOffTheEdgeAndOffObstacles)
{
	Star &star = AddStar(StarType::Standard, vec2(1.f, 0.f));
	Frames(64);
	EXPECT_LT(star.velocity().x, 0.f);
	EXPECT_LE(star.position().x, 2.f - star.radius());
	EXPECT_NEAR(star.position().y, 0.f, 1e-4);

	LevelObstacleData block;
	block.type = ObstacleType::Iron;
	block.points = {vec3(-.2, .5, 0), vec3(.2, .5, 0), vec3(.2, -.5, 0), vec3(-.2, -.5, 0)};
	keeper.AddObstacle(block);
	for(int i = 0; i < 300; ++i) {
		Frames(1);
		EXPECT_GE(star.position().x, .2f + star.radius() - .001f);
	}
}

// Wedges and slivers are where a circle slips through, and cuts make them all the time.
TEST_F(StarTest, NoneEscapesInTenMinutes)
{
	LevelSource source(SOURCE_DIR "/resources/data");
	int boards = 0, escaped = 0;
	for(const LevelData &level : source.ReadLevels({"Levels.xml"}).levels) {
		if(level.id % 6)
			continue;
		Random::Seed(uint64_t(level.id));
		stage = level.stages[0];
		MakeBoard();
		for(int i = 0; i < 10; ++i)
			AddStar(i % 3 ? StarType::Standard : StarType::Fast, stage.GetStars(LevelMode::Casual)[0].position,
				Random::Range(0.f, 360.f));
		for(const LevelObstacleData &obstacle : stage.obstacles)
			keeper.AddObstacle(obstacle);
		// 12000 steps of .05 s are ten minutes, with a try to cut each second. Seeding by the
		// level's id makes the random choices repeatable.
		for(int frame = 0; frame < 12000; ++frame) {
			Frames(1, .05);
			if(frame % 20 == 0)
				CutSomewhere();
			for(const Ref<Star> &star : keeper.stars())
				escaped += !keeper.board->Outline().PointIsInside(star->position());
		}
		++boards;
		while(!keeper.stars().empty())
			keeper.RemoveObject(*keeper.stars().back());
		while(!keeper.obstacles().empty())
			keeper.RemoveObject(*keeper.obstacles().back());
	}
	// Without these counts the test would also pass if no level matched or the rules refused the
	// cuts.
	EXPECT_EQ(boards, 5);
	EXPECT_EQ(escaped, 0);
	EXPECT_GT(cuts, 50);
}

TEST_F(StarTest, ExplodesBecomesBambooAndIsSplit)
{
	const Ref<Star> star = AddStar(StarType::Big, vec2(.5f, 0.f), 90.f);
	star->ChangeTo(StarType::Bamboo);
	// ChangeTo replaces the star: the old object is gone, and the new one takes over its place and
	// direction.
	EXPECT_FALSE(star);
	ASSERT_EQ(keeper.stars().size(), 1u);
	const Ref<Star> bamboo = keeper.stars()[0];
	EXPECT_EQ(bamboo->type(), StarType::Bamboo);
	EXPECT_EQ(bamboo->position(), vec2(.5f, 0.f));
	EXPECT_GT(bamboo->velocity().y, 0.f);
	EXPECT_FALSE(bamboo->TestSlash({vec2(.5, 3), vec2(.5, -3)}).StopsSlash());

	Cut(vec2(.5, 3), vec2(.5, -3), vec2(-1, 0));
	EXPECT_FALSE(bamboo);
	EXPECT_EQ(keeper.sliced, std::vector<std::string>{"BambooStar"});
	EXPECT_EQ(world.GetAllBelow<Body>().size(), 3u); // the board's piece, and both halves

	const Ref<Star> last = AddStar(StarType::Standard, vec2(-1.f, 0.f));
	last->Explode();
	// An exploding star leaves the list at once, but its object is only expected to be gone some
	// frames later.
	EXPECT_TRUE(keeper.stars().empty());
	Frames(10);
	EXPECT_FALSE(last);
}

}
