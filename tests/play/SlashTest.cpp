/*
 * Draws lines with a simulated finger and checks what the game makes of them: whether there is a
 * cut, which side stays, what it costs and what is shown. Board positions are turned into pixels
 * and fed to Input one frame at a time, so the speed of a slash depends on the number of steps.
 * Results are read from the level, from subscriptions to its events and from objects found in the
 * scene by name. Most tests clear the board first, so that stars do not get in the way of the
 * line.
 */
#include <gmock/gmock.h>

#include "core/EventManager.h"
#include "core/Math.h"
#include "data/DataManager.h"
#include "engine/audio/Audio.h"
#include "engine/physics/Body.h"
#include "engine/platform/Input.h"
#include "engine/scene/Template.h"
#include "play/PlayedGame.h"

namespace {

class SlashTest : public PlayedGame {
protected:
	// Projects a point on the front face of the board through the game's perspective camera,
	// because Input wants screen positions. A level has to be open, as camera and depth both come
	// from it.
	static vec2 Pixel(vec2 onBoard)
	{
		return GameController::cameraPerspective()->WorldToScreen(vec3(onBoard, Level().boundaryShape().FrontZ()));
	}
	// Draw a line over the board, in board units, in so many frames.
	void Draw(vec2 from, vec2 to, int steps)
	{
		// Each call is one sixtieth of a second, so a line of n steps takes n + 2 frames with the
		// touch and the release.
		const auto frame = [] { Application::Frame(1. / 60., false); };
		Input::FingerDown(Pixel(from));
		frame();
		// Starts at 1 because the finger is already at the beginning. With 2 steps it goes to the
		// middle and then exactly to the end.
		for(int step = 1; step <= steps; ++step) {
			Input::FingerMove(Pixel(glm::mix(from, to, float(step) / float(steps))));
			frame();
		}
		Input::FingerUp(Pixel(to));
		frame();
	}
};

TEST_F(SlashTest, CutsOnceAndAlikeHoweverTheFingerMoves)
{
	const vec2 from(-3.2f, .4f), to(3.2f, 1.3f);
	std::optional<float> area;
	// One step crosses the whole board within a frame; forty take about two thirds of a second.
	for(const int steps : {1, 2, 3, 7, 20, 40}) {
		Open(3);
		ClearBoard();
		int cuts = 0;
		// Declared after the counter that it captures by reference, so it is destroyed first.
		const Subscription subscription = EventManager::OnShapeSliced.Subscribe([&](float) { ++cuts; });
		Draw(from, to, steps);
		EXPECT_EQ(cuts, 1) << steps << " steps";
		EXPECT_LT(Level().shapePercent(), .9f);
		// On the first pass the value is compared with itself; after that with the result of the
		// step count before.
		EXPECT_NEAR(Level().shapePercent(), area.value_or(Level().shapePercent()), 1e-5f) << steps << " steps";
		area = Level().shapePercent();
	}
}

TEST_F(SlashTest, NeverCutsWithoutCrossing)
{
	Open(3);
	ClearBoard();
	int cuts = 0;
	const Subscription subscription = EventManager::OnShapeSliced.Subscribe([&](float) { ++cuts; });
	Draw({-3.2f, 3.f}, {3.2f, 3.2f}, 10); // beside the board
	Draw({0.f, 0.f}, {.3f, .2f}, 10);     // on it
	Draw({0.f, 0.f}, {3.f, .2f}, 10);     // out of it
	Draw({-3.2f, 0.f}, {0.f, 0.f}, 10);   // into it
	EXPECT_EQ(cuts, 0);

	// A finger that is down already when play begins has not come from the middle of the board.
	Level().Pause();
	Do("down 2.9 3");
	Level().Resume();
	Do("move 2.9 2.8 0.1\nup");
	EXPECT_EQ(cuts, 0);
}

// The finger may begin and end on the board, but near its edge.
TEST_F(SlashTest, ReachesALittleBeyondTheFinger)
{
	// The reach lies between .4 and .6 board units. A negative distance puts the finger outside
	// the edge.
	constexpr float BESIDE = -1.f, NEAR = .4f, FAR = .6f;
	const struct {
		float begin, end; // how far from the board's edge, inwards
		bool cuts;
	} cases[] = {{NEAR, BESIDE, true}, {FAR, BESIDE, false}, {BESIDE, NEAR, true}, {BESIDE, FAR, false},
		{NEAR, NEAR, true}, {FAR, NEAR, false}, {NEAR, FAR, false}};
	for(const int steps : {1, 8})
		for(const auto &one : cases) {
			SCOPED_TRACE(testing::Message() << one.begin << " to " << one.end << " in " << steps << " steps");
			Open(3);
			ClearBoard();
			const vec2 left(-4.f, .4f), right(4.f, .4f);
			// The edges are measured where the line runs. The first crossing is the left one, so a
			// begin of .4 touches down .4 to the right of it and a begin of -1 lands 1 to the
			// left.
			const auto edges = Level().boundaryShape().Outline().GetSegmentIntersectionPoints(left, right);
			ASSERT_EQ(edges.size(), 2u);
			Draw({edges[0].x + one.begin, .4f}, {edges[1].x - one.end, .4f}, steps);
			EXPECT_EQ(Level().shapePercent() < 1.f, one.cuts);
		}
}

TEST_F(SlashTest, TheFingerMayComeBackOverTheBoard)
{
	Open(3);
	ClearBoard();
	int cuts = 0;
	const Subscription subscription = EventManager::OnShapeSliced.Subscribe([&](float) { ++cuts; });
	// Draw would lift the finger after one straight line, so the frames are run by hand here. The
	// turning point is .3 inside the right edge, which is near enough to finish the first cut; the
	// way back makes the second.
	const auto edges = Level().boundaryShape().Outline().GetSegmentIntersectionPoints({-4.f, 1.2f}, {4.f, 1.2f});
	Input::FingerDown(Pixel({-3.2f, 1.6f}));
	Application::Frame(1. / 60., false);
	for(const vec2 place : {vec2(edges.at(1).x - .3f, 1.2f), vec2(-3.2f, .5f)}) {
		Input::FingerMove(Pixel(place));
		Application::Frame(1. / 60., false);
	}
	EXPECT_EQ(cuts, 2);
	// Lifts the finger, so that no touch is left over from this test.
	Do("up");
}

// Pieces above the cut fly off upwards. Those below it come to the front, so that they pass the board, and fall.
TEST_F(SlashTest, PiecesFlyAwayFromTheBoard)
{
	for(int angle = 0; angle < 360; angle += 30)
		for(const bool isReversed : {false, true}) {
			SCOPED_TRACE(testing::Message() << "towards " << angle << (isReversed ? " reversed" : ""));
			Open(3);
			ClearBoard();
			// The cut runs at a right angle to out, .8 from the middle. At angle 0 that is an
			// upright line at x = .8 from y = -3.6 to 3.6, and the piece beyond it is the one to
			// fly.
			const vec2 out = Math::RotateVector({1.f, 0.f}, float(angle)), along = vec2(-out.y, out.x) * 3.6f;
			// Swapping the ends gives the same cut drawn the other way, which must not change
			// where the piece goes.
			Draw(out * .8f + (isReversed ? along : -along), out * .8f + (isReversed ? -along : along), 1);
			const RemovedShape *piece = Object::FindInScene("Shape_Removed_0")->Get<RemovedShape>();
			const bool isBelow = angle > 180;
			// Beside an upright cut, it may be either.
			if(angle % 180 != 0) {
				// Lower z is nearer to the front.
				EXPECT_EQ(piece->Owner().Position().z < -.45f, isBelow);
			}
			const auto place = [&] { return piece->GetMeshRenderer().WorldBounds().Center(); };
			const vec3 before = place();
			// It passes through what is near until it is free.
			EXPECT_FALSE(piece->GetCollider()->IsEnabled());
			Do("wait 0.4");
			EXPECT_TRUE(piece->GetCollider()->IsEnabled());
			const vec3 way = place() - before;
			// The dot product is the distance made straight away from the cut. Pieces above or
			// beside have to make .35 in these .4 seconds, those below only .1.
			EXPECT_GT(glm::dot(vec2(way), out), isBelow ? .1f : .35f);
			EXPECT_LT(way.z, 0.f);
		}
}

TEST_F(SlashTest, ACutIsCountedScoredAndShown)
{
	// Combos come with a later level.
	Do("finish " + std::to_string(DataManager::Instance()->basicSettings()->comboUnlockLevel) + "\nskip-tutorials");
	Open(3, LevelMode::Ninja);
	ClearBoard();
	const int slashes = Level().remainingSlashCount();
	float told = 0.f;
	// Adds up the shares of both cuts, so it is compared with all that is missing from the board
	// and not with the last piece.
	const Subscription subscription = EventManager::OnShapeSliced.Subscribe([&](float share) { told += share; });
	const auto barWidth = [] {
		return Object::FindInScene("Bamboo Bar")->Find("bar")->Get<MeshRenderer>()->WorldBounds().Size().x;
	};
	// Measured before the first cut, as the later widths are fractions of it.
	const float wholeBar = barWidth();
	LevelResult last;
	for(int cut = 1; cut <= 2; ++cut) {
		SCOPED_TRACE(cut);
		// The cuts run at 1.6 and then at .6. The lower part stays, so the second has to lie below
		// the first to meet the board again.
		const float y = 2.6f - float(cut), before = Level().boundaryShape().CurrentArea();
		const auto edges = Level().boundaryShape().Outline().GetSegmentIntersectionPoints({-4.f, y}, {4.f, y});
		ASSERT_EQ(edges.size(), 2u);
		Draw({-3.2f, y}, {3.2f, y}, 1);

		const ShapeOutline &board = Level().boundaryShape().Outline();
		// The removed pieces are numbered from 0, so the first cut leaves Shape_Removed_0.
		const ShapeOutline &piece =
			Object::FindInScene("Shape_Removed_" + std::to_string(cut - 1))->Get<RemovedShape>()->Outline();
		EXPECT_TRUE(board.PointIsInside({0.f, y - .1f}));
		EXPECT_TRUE(piece.PointIsInside({0.f, y + .1f}));
		// Board and piece together make up the area from before the cut; nothing is lost or
		// doubled.
		EXPECT_NEAR(board.Area() + piece.Area(), before, 1e-3f);

		const float left = Level().shapePercent();
		EXPECT_NEAR(left, board.Area() / Level().boundaryShape().OriginalArea(), 1e-5f);
		EXPECT_NEAR(told, 1.f - left, 1e-5f);
		EXPECT_NEAR(Level().leftPercent(), left - Level().targetPercent(), 1e-5f);
		EXPECT_EQ(Level().remainingSlashCount(), slashes - cut);
		EXPECT_EQ(Level().swordCount(), 3);
		EXPECT_EQ(Level().levelStats().Stage(0).slashes, cut);
		EXPECT_EQ(Level().levelStats().Stage(0).slices, cut);
		const LevelResult result = Level().Result();
		EXPECT_GT(result.sliceScore, last.sliceScore);
		// One cut alone is no combo, so only the second may raise this score by more than 10.
		EXPECT_EQ(result.comboScore > last.comboScore + 10, cut > 1);
		last = result;

		const Object *ray = Object::FindInScene("Slash Ray Normal");
		ASSERT_TRUE(ray && ray->IsActive());
		const Bounds flash = ray->GetBelow<Renderer>()->WorldBounds();
		EXPECT_LT(flash.min.x, edges[0].x);
		EXPECT_GT(flash.max.x, edges[1].x);
		EXPECT_NEAR(flash.Center().y, y, .15f);
		// The right edge serves for both sides, by way of the absolute value.
		const auto isOnCut = [&](const Particle &one) {
			return std::abs(one.position.y - y) < .4f && std::abs(one.position.x) < edges[1].x + .4f;
		};
		const auto &splinters = Object::FindInScene("slashParticles")->Get<ParticleEmitter>()->Particles();
		EXPECT_GE(std::ranges::count_if(splinters, isOnCut), 15);
		const Bounds trail = Object::FindInScene("trail")->Get<TrailRenderer>()->WorldBounds();
		EXPECT_GT(trail.Size().x, 6.f);
		EXPECT_NEAR(trail.Center().y, y, .3f);
		EXPECT_NEAR(barWidth() / wholeBar, left, .05f);
		// Short enough for the next cut to still count towards the combo.
		Do("wait 0.3");
	}
}

TEST_F(SlashTest, CutsInTheFrameInWhichTheFingerCrossesTheEdge)
{
	Open(3);
	ClearBoard();
	// Takes away what has been heard so far, so that the later call returns only the sounds of
	// this cut.
	Audio::TakePlayed();
	Input::FingerDown(Pixel({-3.2f, 0.f}));
	Application::Frame(1. / 60., false);
	Input::FingerMove(Pixel({3.2f, 0.f}));
	Application::Frame(1. / 60., false);
	// The finger is still down here, so a cut that waited for its release would fail.
	EXPECT_LT(Level().shapePercent(), 1.f);
	EXPECT_THAT(Audio::TakePlayed(), testing::Contains("Slash Long 1"));
	const Object *piece = Object::FindInScene("Shape_Removed_0");
	ASSERT_TRUE(piece);
	const vec3 place = piece->Position();
	Application::Frame(1. / 60., false);
	EXPECT_NE(piece->Position(), place);
	Do("up");
}

TEST_F(SlashTest, RunsOutOfSlashes)
{
	Open(3, LevelMode::Ninja);
	const int slashes = Level().remainingSlashCount();
	ASSERT_GT(slashes, 0);
	ClearBoard();
	// Every slash runs .1 below the last one, at 2.7, 2.6 and so on, so that each finds board to
	// cut.
	for(int i = 0; i < slashes; ++i) {
		EXPECT_EQ(Level().remainingSlashCount(), slashes - i);
		const std::string y = std::to_string(2.7f - .1f * float(i));
		Do("slash -3 " + y + " 3 " + y);
	}
	// Running out costs no sword by itself. Declining the offer does, and then the slashes are
	// back.
	EXPECT_EQ(Level().swordCount(), 3);
	Do("until popup Extra Slash Buy\nback\nwait 2\nuntil playing");
	EXPECT_EQ(Level().swordCount(), 2);
	EXPECT_EQ(Level().remainingSlashCount(), slashes);
}

TEST_F(SlashTest, TheirCounterStandsUprightAfterARestart)
{
	const auto isUpright = [] {
		return Object::FindInScene("Slash Counter")->Find("container")->Rotation() == quat(1.f, 0.f, 0.f, 0.f);
	};
	Open(2, LevelMode::Ninja);
	Do("wait 1");
	EXPECT_TRUE(isUpright());
	Waste();
	Do("press Pause\nuntil popup Pause\nwait 0.5");
	// It has to be tilted here, or the check after the restart would prove nothing.
	EXPECT_FALSE(isUpright());
	Do("press Restart\nwait 0.5\nuntil playing");
	EXPECT_TRUE(isUpright());
}

TEST_F(SlashTest, MustBeSwiftUnlessItIsALesson)
{
	for(const bool isLesson : {false, true}) {
		// Has to come before the level opens, so that the lesson is due when it starts.
		if(isLesson)
			DataManager::Instance()->userData().ResetTutorial("Slash", false);
		Open(1);
		if(isLesson)
			Do("until tutorial-step Slash\nwait 0.5");
		else
			ClearBoard();
		// The same line takes over three seconds in both cases; only the lesson lets it cut.
		Draw({-3.2f, 1.f}, {3.2f, 1.f}, 200);
		EXPECT_EQ(Level().shapePercent() < 1.f, isLesson);
	}
}

TEST_F(SlashTest, CatchingABonusIsNoCut)
{
	Open(3);
	ClearBoard();
	Bonus &bonus = *Template::Instantiate("Bonus")->Get<Bonus>();
	bonus.Init(BonusType::Shield, 0);
	// The short wait comes first because it must leave the board whole. After a cut the share
	// would stay below 1 and spoil the other check.
	for(const std::string wait : {"0.05", "0.3"}) {
		Do("down -4 0");
		EventManager::BonusUsed(&bonus);
		Do("wait " + wait + "\nmove 4 0 0.05\nup");
		EXPECT_EQ(Level().shapePercent() < 1.f, wait == "0.3");
	}
}

TEST_F(SlashTest, RefusesToPartStars)
{
	Open(3);
	// Goes down the middle between the two stars. The line is refused: it costs no sword, does not
	// count as playing and is shown dashed.
	Draw({0.f, 3.2f}, {0.f, -3.f}, 1);
	EXPECT_EQ(Level().shapePercent(), 1.f);
	const Object *line = Object::FindInScene("Slash Dashline");
	ASSERT_TRUE(line && line->IsActive());
	const Bounds dashes = line->Get<LineRenderer>()->WorldBounds();
	EXPECT_NEAR(dashes.Center().x, 0.f, .1f);
	EXPECT_GT(dashes.Size().y, 3.f);
	EXPECT_EQ(Level().swordCount(), 3);
	EXPECT_FALSE(Level().hasLevelPlayed());
	// One in ice falls with its piece.
	Level().stars().front()->Freeze(20.f);
	// The same line again, so the ice is what makes the difference.
	Do("slash 0 3.2 0 -3");
	EXPECT_LT(Level().shapePercent(), 1.f);
	EXPECT_EQ(Level().stars().size(), 1u);
}

TEST_F(SlashTest, AHitCostsASwordAndTheStageStartsAgain)
{
	Open(1);
	// Taken from the star itself, so that the slash runs right through it.
	const std::string y = std::to_string(Level().stars().front()->position().y);
	Do("slash -3.2 " + y + " 3.2 " + y);
	EXPECT_EQ(Level().swordCount(), 2);
	EXPECT_EQ(Level().status(), GameStatus::StageFailed);
	Do("until playing");
	EXPECT_EQ(Level().shapePercent(), 1.f);
	EXPECT_EQ(Level().swordCount(), 2);
}

TEST_F(SlashTest, LeavesTheSideWithTheMachineThoughItIsSmaller)
{
	// A flamethrower stands low on this board.
	Open(102);
	ASSERT_EQ(Level().stageData().flamethrowers.size(), 1u);
	ClearBoard();
	// Between the middle of the board and the machine. For a machine at a height of -2 the line
	// would run at -.8, which leaves the smaller part below with the machine in it.
	const float y = Level().stageData().flamethrowers[0].position.y * .4f;
	Draw({-3.2f, y}, {3.2f, y}, 1);
	EXPECT_LT(Level().shapePercent(), .5f);
}

TEST_F(SlashTest, CannotWinAndLoseTheStageAtOnce)
{
	// This board has two ears. Cutting off the left one would win; a star sits on the right one.
	Open(6);
	ClearBoard();
	Level().AddStar(StarType::Standard, {1.7f, 2.3f}, 0.f, {}, false, 1.f);
	// Each use raises the target a little. At .98, losing just over two hundredths of the board is
	// enough to win.
	while(Level().targetPercent() < .98f)
		Level().OnExtraBambooPowerUpUsed();
	int won = 0, lost = 0;
	const Subscription wins = EventManager::OnStageCompleted.Subscribe([&](auto &&...) { ++won; });
	const Subscription losses = EventManager::OnStageFailed.Subscribe([&](auto &&...) { ++lost; });
	// One line crosses both ears at the height of the star, so the same slash could win on the
	// left and hit on the right.
	Draw({-3.f, 2.3f}, {3.f, 2.3f}, 1);
	EXPECT_LT(Level().shapePercent(), 1.f);
	Do("until playing");
	EXPECT_EQ(won, 0);
	EXPECT_EQ(lost, 1);
	EXPECT_EQ(Level().shapePercent(), 1.f);
	// The ear that was cut off before the hit must not leave its score behind.
	EXPECT_LT(Level().Result().sliceScore, 10);
}

}
