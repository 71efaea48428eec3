/*
 * Checks how stars travel: along open and closed paths, with nowhere to go, in overlong frames,
 * and between walls that cuts have made. Where they are expected follows from a speed of 1.4 units
 * a second.
 */
#include "BoardTest.h"

namespace {

class MotionTest : public BoardTest {
protected:
	Star &AddTraveller(std::vector<vec3> points, float start = 0.f, StarType type = StarType::Standard)
	{
		PathData path;
		path.points = std::move(points);
		// Straight lines between the points, so that lengths can be reckoned by hand. The start is
		// a share of the whole length.
		path.spline = false;
		path.positionOnPath = start;
		return *keeper.AddStar(type, vec2(0.f), 0.f, path, false, 1.f);
	}
	static void Seconds(float seconds) { Frames(int(seconds * 64.f + .5f)); }
};

TEST_F(MotionTest, RunsOpenPathsBackAndForth)
{
	// 1.4 units at 1.4 a second.
	const Star &star = AddTraveller({vec3(-.7f, 0, 0), vec3(.7f, 0, 0)});
	// It eases at the ends: x = -.7 * cos(pi * t) gives -.495 after .25 s.
	Seconds(.25f);
	EXPECT_NEAR(star.position().x, -.7f * std::sqrt(.5f), .03f);
	Seconds(.25f);
	EXPECT_NEAR(star.position().x, 0.f, .03f);
	Seconds(.5f);
	EXPECT_NEAR(star.position().x, .7f, .01f);
	Seconds(1.f);
	EXPECT_NEAR(star.position().x, -.7f, .01f);
}

TEST_F(MotionTest, RunsClosedPathsRoundAndRound)
{
	const Star &star =
		AddTraveller({vec3(0, 0, 0), vec3(.7f, 0, 0), vec3(.7f, .7f, 0), vec3(0, .7f, 0), vec3(0, 0, 0)}, .5f);
	EXPECT_NEAR(glm::distance(star.position(), vec2(.7f)), 0.f, 1e-4);
	// Once round is 2.8 units, so 1.5 s are 2.1 units, three sides on from the far corner.
	Seconds(1.5f);
	EXPECT_NEAR(glm::distance(star.position(), vec2(.7f, 0.f)), 0.f, .02f);
}

TEST_F(MotionTest, StandsStillWithoutAWayToGo)
{
	const Star &nowhere = AddTraveller({vec3(1, 1, 0), vec3(1, 1, 0)});
	const Star &frozen = AddStar(StarType::Fast, vec2(0.f), 30.f);
	const_cast<Star &>(frozen).SetCoreSpeedFactor(0.f, 0.f);
	Seconds(1.f);
	EXPECT_EQ(nowhere.position(), vec2(1.f));
	EXPECT_EQ(frozen.position(), vec2(0.f));
}

TEST_F(MotionTest, LongFramesCarryNobodyFar)
{
	const Star &star = AddStar(StarType::Standard, vec2(0.f));
	// A frame of .2 s counts as .05 s only, so the star goes .07 units.
	Frames(1, .2);
	EXPECT_NEAR(star.position().x, 1.4f * .05f, 1e-5);
}

// A path may lead over ground that is gone.
TEST_F(MotionTest, TurnsBackAtWallsAndHaltsBetweenThem)
{
	// It starts at y = -1.5 + .6 * 3 = .3, above the cut at -.6 that then shortens its way.
	const Star &star = AddTraveller({vec3(0, -1.5f, 0), vec3(0, 1.5f, 0)}, .6f);
	Cut(vec2(-3, -.6), vec2(3, -.6), vec2(0, 1));
	for(int i = 0; i < 64 * 8; ++i) {
		Frames(1);
		ASSERT_GT(star.position().y, -.6f + star.radius() - .01f);
	}
	EXPECT_GT(star.currentSpeed(), 0.f);
	Cut(vec2(-3, star.position().y + .2f), vec2(3, star.position().y + .2f), star.position());
	Seconds(2.f);
	EXPECT_EQ(star.currentSpeed(), 0.f);
}

}
