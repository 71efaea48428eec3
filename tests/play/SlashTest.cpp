#include <gmock/gmock.h>

#include "core/EventManager.h"
#include "data/DataManager.h"
#include "engine/audio/Audio.h"
#include "engine/platform/Input.h"
#include "engine/scene/Template.h"
#include "play/PlayedGame.h"

namespace {

class SlashTest : public PlayedGame {
protected:
	// Draw a line over the board, in board units, in so many frames.
	void Draw(vec2 from, vec2 to, int steps)
	{
		const auto frame = [] { Application::Frame(1. / 60., false); };
		const auto pixel = [](vec2 place) {
			return GameController::cameraPerspective()->WorldToScreen(vec3(place, Level().boundaryShape().FrontZ()));
		};
		Input::FingerDown(pixel(from));
		frame();
		for(int step = 1; step <= steps; ++step) {
			Input::FingerMove(pixel(glm::mix(from, to, float(step) / float(steps))));
			frame();
		}
		Input::FingerUp(pixel(to));
		frame();
	}
};

TEST_F(SlashTest, CutsOnceAndAlikeHoweverTheFingerMoves)
{
	const vec2 from(-3.2f, .4f), to(3.2f, 1.3f);
	std::optional<float> area;
	for(const int steps : {1, 2, 3, 7, 20, 40}) {
		Open(3);
		ClearBoard();
		int cuts = 0;
		const Subscription subscription = EventManager::OnShapeSliced.Subscribe([&](float) { ++cuts; });
		Draw(from, to, steps);
		EXPECT_EQ(cuts, 1) << steps << " steps";
		EXPECT_LT(Level().shapePercent(), .9f);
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

TEST_F(SlashTest, CutsInTheFrameInWhichTheFingerCrossesTheEdge)
{
	Open(3);
	ClearBoard();
	Audio::TakePlayed();
	const auto pixel = [](vec2 place) {
		return GameController::cameraPerspective()->WorldToScreen(vec3(place, Level().boundaryShape().FrontZ()));
	};
	Input::FingerDown(pixel({-3.2f, 0.f}));
	Application::Frame(1. / 60., false);
	Input::FingerMove(pixel({3.2f, 0.f}));
	Application::Frame(1. / 60., false);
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
	for(int i = 0; i < slashes; ++i) {
		EXPECT_EQ(Level().remainingSlashCount(), slashes - i);
		const std::string y = std::to_string(2.7f - .1f * float(i));
		Do("slash -3 " + y + " 3 " + y);
	}
	EXPECT_EQ(Level().swordCount(), 3);
	Do("until popup Extra Slash Buy\nback\nwait 2\nuntil playing");
	EXPECT_EQ(Level().swordCount(), 2);
	EXPECT_EQ(Level().remainingSlashCount(), slashes);
}

TEST_F(SlashTest, MustBeSwiftUnlessItIsALesson)
{
	for(const bool isLesson : {false, true}) {
		if(isLesson)
			DataManager::Instance()->userData().ResetTutorial("Slash", false);
		Open(1);
		if(isLesson)
			Do("until tutorial-step Slash\nwait 0.5");
		else
			ClearBoard();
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
	Do("slash 0 3.2 0 -3");
	EXPECT_EQ(Level().shapePercent(), 1.f);
	EXPECT_EQ(Level().swordCount(), 3);
	EXPECT_FALSE(Level().hasLevelPlayed());
	// One in ice falls with its piece.
	Level().stars().front()->Freeze(20.f);
	Do("slash 0 3.2 0 -3");
	EXPECT_LT(Level().shapePercent(), 1.f);
	EXPECT_EQ(Level().stars().size(), 1u);
}

TEST_F(SlashTest, AHitCostsASwordAndTheStageStartsAgain)
{
	Open(1);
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
	while(Level().targetPercent() < .98f)
		Level().OnExtraBambooPowerUpUsed();
	int won = 0, lost = 0;
	const Subscription wins = EventManager::OnStageCompleted.Subscribe([&](auto &&...) { ++won; });
	const Subscription losses = EventManager::OnStageFailed.Subscribe([&](auto &&...) { ++lost; });
	Draw({-3.f, 2.3f}, {3.f, 2.3f}, 1);
	EXPECT_LT(Level().shapePercent(), 1.f);
	Do("until playing");
	EXPECT_EQ(won, 0);
	EXPECT_EQ(lost, 1);
	EXPECT_EQ(Level().shapePercent(), 1.f);
	EXPECT_LT(Level().Result().sliceScore, 10);
}

}
