#include "core/EventManager.h"
#include "engine/scene/World.h"
#include "play/PlayedGame.h"
#include "ui/PopupController.h"

namespace {

// A level of two stages. Something happens at every moment of its starts and ends, a tenth of a second apart.
class FlowTest : public PlayedGame {
protected:
	FlowTest()
	{
		const auto count = [this](auto &&, auto &&, auto &&, int stage) { stagesStarted.push_back(stage); };
		subscriptions.push_back(EventManager::OnStageStart.Subscribe(count));
		subscriptions.push_back(
			EventManager::OnPopupVisible.Subscribe([this](Popup *) { mostPopups = std::max(mostPopups, Popups()); }));
	}

	static int Popups() { return PopupController::Instance() ? PopupController::Instance()->visiblePopupCount() : 0; }
	static void Wait(float seconds)
	{
		for(; seconds > 0.f; seconds -= 1.f / 30.f)
			Application::Frame(1. / 30., false);
	}
	static void LoseFocus()
	{
		Application::SetPaused(true);
		Application::SetPaused(false);
	}
	std::vector<int> stagesStarted;
	int mostPopups = 0;
	std::vector<Subscription> subscriptions;
};

TEST_F(FlowTest, SurvivesALostFocusAtEveryMoment)
{
	for(float moment = 0.f; moment < 4.5f; moment += .1f) {
		SCOPED_TRACE("after " + std::to_string(moment) + " s");
		Open(4);
		stagesStarted.clear();
		WinStage();
		Wait(moment);
		LoseFocus();
		Wait(2.f);
		ASSERT_EQ(Popups(), 1);
		Do("back\nwait 0.6\nuntil playing 8");
		EXPECT_EQ(stagesStarted, std::vector{1});
		EXPECT_EQ(Level().shapePercent(), 1.f);
		EXPECT_FALSE(Level().isPaused());
		// It is alive: the next slash wins the level.
		WinStage();
		EXPECT_EQ(Level().status(), GameStatus::LevelCompleted);
	}
	EXPECT_EQ(mostPopups, 1);
}

TEST_F(FlowTest, StartsOverFromEveryMoment)
{
	for(float moment = 0.f; moment < 4.5f; moment += .1f) {
		SCOPED_TRACE("after " + std::to_string(moment) + " s");
		Open(4);
		Wait(1.f);
		const int objects = World::CountObjects();
		WinStage();
		Wait(moment);
		LoseFocus();
		stagesStarted.clear();
		Do("press Restart\nwait 0.3\nuntil playing 8");
		// Nothing of the old run comes up in the new one.
		Wait(4.f);
		EXPECT_EQ(World::CountObjects(), objects);
		EXPECT_EQ(stagesStarted, std::vector{0});
		EXPECT_EQ(Level().status(), GameStatus::Playing);
		EXPECT_EQ(Level().shapePercent(), 1.f);
		EXPECT_EQ(Popups(), 0);
	}
}

TEST_F(FlowTest, ALostSwordBuildsTheStageAnewWhateverHappens)
{
	for(float moment = 0.f; moment < 3.f; moment += .1f) {
		SCOPED_TRACE("after " + std::to_string(moment) + " s");
		Open(4);
		Level().PlayerHadDamage(vec3(0.f));
		Wait(moment);
		LoseFocus();
		Wait(1.5f);
		stagesStarted.clear();
		Do("back\nwait 0.6\nuntil playing 8");
		Wait(3.f);
		EXPECT_LE(stagesStarted.size(), 1u);
		EXPECT_EQ(Level().swordCount(), 2);
		EXPECT_EQ(Level().status(), GameStatus::Playing);
		EXPECT_EQ(Popups(), 0);
	}
}

TEST_F(FlowTest, LosesTheLevelWithTheLastSword)
{
	Open(4);
	for(int swords = 3; swords > 0; --swords) {
		Do("until playing");
		Level().PlayerHadDamage(vec3(0.f));
		Level().PlayerHadDamage(vec3(0.f)); // the same slash goes on
		EXPECT_EQ(Level().swordCount(), swords - 1);
	}
	Do("until popup Extra Sword Buy\nback\nuntil level-failed\nuntil popup Level Failed");
	EXPECT_EQ(mostPopups, 1);
}

}
