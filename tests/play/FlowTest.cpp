/*
 * These tests disturb a level at many moments and check that it still ends up in one sound state.
 * A typical pass opens a level, wins or loses something, waits a little longer than the pass
 * before, takes the focus away and then resumes or restarts. Two subscriptions record which stages
 * started and how many popups were visible at once. Tests clear these records right before the
 * part they judge, so the place of each clearing matters. The last tests check where the bars, the
 * boss and the hud stand.
 */
#include "board/bosses/BossAnimator.h"
#include "core/EventManager.h"
#include "data/DataManager.h"
#include "engine/scene/World.h"
#include "play/PlayedGame.h"
#include "ui/PopupContent.h"
#include "ui/PopupController.h"
#include "ui/popups/PopupManager.h"

namespace {

// A level of two stages. Something happens at every moment of its starts and ends, a tenth of a second apart.
class FlowTest : public PlayedGame {
protected:
	FlowTest()
	{
		const auto count = [this](auto &&, auto &&, auto &&, int stage) { stagesStarted.push_back(stage); };
		subscriptions.push_back(EventManager::OnStageStart.Subscribe(count));
		// The peak is recorded as popups appear, so an overlap is noticed even if it is over
		// before a test looks.
		subscriptions.push_back(
			EventManager::OnPopupVisible.Subscribe([this](Popup *) { mostPopups = std::max(mostPopups, Popups()); }));
	}

	// A scene may have no popup controller, which counts as no popups.
	static int Popups() { return PopupController::Instance() ? PopupController::Instance()->visiblePopupCount() : 0; }
	// The player sees the pause popup, or what is on screen anyway.
	void LoseFocus() { Do("lose-focus"); }
	static std::string TopPopup()
	{
		const Popup *top = PopupController::Instance()->TopPopup();
		return top ? top->content()->Owner().Name() : "";
	}
	// Until so many are left.
	void LoseSwords(int left)
	{
		// The second hit must not cost another sword. A failed assertion leaves this helper at
		// once, so the loop cannot go on with a wrong count.
		while(Level().swordCount() > left) {
			Do("until playing");
			const int swords = Level().swordCount();
			Hit();
			Hit(); // the same slash goes on
			ASSERT_EQ(Level().swordCount(), swords - 1);
		}
	}

	std::vector<int> stagesStarted;
	int mostPopups = 0;
	std::vector<Subscription> subscriptions;
};

TEST_F(FlowTest, SurvivesALostFocusAtEveryMoment)
{
	// About 45 passes cover the end of the first stage and the start of the second in steps of a
	// tenth of a second.
	for(float moment = 0.f; moment < 4.5f; moment += .1f) {
		SCOPED_TRACE("after " + std::to_string(moment) + " s");
		Open(4);
		// Opening the level has already recorded stage 0. Without this the list below would hold
		// more than the one start of stage 1.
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
		// Taken after a second, when the objects of the opening have settled. The restarted level
		// must come back to this number, so anything left over from the old run shows up as a
		// surplus.
		const int objects = World::CountObjects();
		WinStage();
		Wait(moment);
		LoseFocus();
		// Cleared before the restart, so a start of stage 1 still pending from the won stage would
		// show up next to the expected stage 0.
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

TEST_F(FlowTest, ABoughtSwordDoesNotOutlastItsStage)
{
	Open(4);
	Level().SetBossBooster(2);
	EXPECT_EQ(Level().slashType(), SlashType::BossHi);
	Do("press Pause\nuntil popup Pause\npress Restart\nwait 1\nuntil playing");
	EXPECT_EQ(Level().slashType(), SlashType::Normal);
}

TEST_F(FlowTest, ALostSwordBuildsTheStageAnewWhateverHappens)
{
	for(float moment = 0.f; moment < 3.f; moment += .1f) {
		SCOPED_TRACE("after " + std::to_string(moment) + " s");
		Open(4);
		Hit();
		Wait(moment);
		LoseFocus();
		Wait(1.5f);
		stagesStarted.clear();
		Do("back\nwait 0.6\nuntil playing 8");
		Wait(3.f);
		// The stage may have been rebuilt before the list was cleared, when the moment is late, or
		// after it. That gives no start or one, but two would mean it was built twice.
		EXPECT_LE(stagesStarted.size(), 1u);
		EXPECT_EQ(Level().swordCount(), 2);
		EXPECT_EQ(Level().status(), GameStatus::Playing);
		EXPECT_EQ(Popups(), 0);
	}
}

TEST_F(FlowTest, ALostSwordBringsAllBackToTheStartButDragons)
{
	Open(192);
	const auto dragon = [] { return Level().others().back(); };
	// A reference that can be tested shows later whether the same object is still alive, even if
	// the level has replaced its list.
	const Ref<MoveableObject> before = dragon();
	const vec2 start = before->position(), starStart = Level().stars().front()->position();
	Wait(3.f);
	Hit();
	Do("until playing");
	ASSERT_EQ(Level().others().size(), 1u);
	ASSERT_TRUE(before);
	// The dragon has moved on during the three seconds and must not be put back, while the star
	// has to be near its first place again.
	EXPECT_GT(glm::distance(before->position(), start), 1.f);
	EXPECT_LT(glm::distance(Level().stars().front()->position(), starStart), .3f);
	const vec2 place = before->position();
	Wait(1.f);
	EXPECT_GT(glm::distance(before->position(), place), .5f);
	// A new game has a new one.
	Do("press Pause\nuntil popup Pause\npress Restart\nwait 1\nuntil playing");
	ASSERT_EQ(Level().others().size(), 1u);
	EXPECT_NE(before, dragon());
}

// Whoever has lost his last sword or slash gets an answer to one offer, and nothing else happens meanwhile.
TEST_F(FlowTest, WaitsForHelpWhateverHappens)
{
	// The balance is set once and pays for the purchases of all passes, about fifty.
	Data().SetHardCoin(1000, true);
	const int swords = Booster::Settings().extraSwordCount, slashes = Booster::Settings().extraSlashCount;
	for(const bool isSword : {true, false})
		for(float moment = 0.f; moment < 2.5f; moment += .1f) {
			SCOPED_TRACE((isSword ? "sword, after " : "slash, after ") + std::to_string(moment) + " s");
			Open(3, isSword ? LevelMode::Casual : LevelMode::Ninja);
			if(isSword)
				LoseSwords(0);
			else
				WasteSlashes();
			// Popups from opening the level and losing the swords do not count; from here on there
			// may be one at a time.
			mostPopups = 0;
			Wait(moment);
			LoseFocus();
			Wait(.6f);
			EXPECT_FALSE(Level().MayPlayerAct());
			// If the offer was already up, losing the focus leaves it on top. Going back would
			// then refuse it, so that is done just for the pause.
			if(TopPopup() == "Pause")
				Do("back\nwait 0.6");
			EXPECT_FALSE(Level().MayPlayerAct());
			Do("until popup " + std::string(isSword ? "Extra Sword Buy" : "Extra Slash Buy") + "\npress Purchase");
			Do("wait 1\nuntil playing");
			Wait(3.f);
			EXPECT_TRUE(Level().MayPlayerAct());
			// Nothing was left before the purchase, so the count must equal what one purchase
			// gives.
			EXPECT_EQ(isSword ? Level().swordCount() : Level().remainingSlashCount(), isSword ? swords : slashes);
			EXPECT_EQ(mostPopups, 1);
		}
}

TEST_F(FlowTest, LosesTheLevelWithTheLastSword)
{
	Open(4);
	LoseSwords(0);
	// Going back refuses the offer, which loses the level. The offer has to be gone before the
	// next popup appears.
	Do("until popup Extra Sword Buy\nback\nuntil level-failed\nuntil popup Level Failed");
	EXPECT_EQ(mostPopups, 1);
}

TEST_F(FlowTest, AWonLevelCannotBeGivenUp)
{
	Open(1);
	WinStage();
	ASSERT_EQ(Level().status(), GameStatus::LevelCompleted);
	// The loop tries to pause and go back about ten times a second until a popup stays. The limit
	// of 15 seconds ends it if none comes.
	for(float moment = 0.f; Popups() == 0 && moment < 15.f; moment += .1f) {
		LoseFocus();
		Do("back");
		Wait(.1f);
	}
	EXPECT_EQ(TopPopup(), "Level Complete");
	EXPECT_EQ(mostPopups, 1);
}

// One slash cuts off what was missing, and goes on into a star.
TEST_F(FlowTest, WhoeverIsSavedAfterTheWinningCutHasWon)
{
	Open(6);
	ClearBoard();
	while(Level().leftPercent() > .1f)
		Level().OnExtraBambooPowerUpUsed();
	// Cutting upwards in thin slices leaves a sliver that one slash can finish, and keeps the
	// board around the star's height.
	for(float y = -3.f; Level().leftPercent() > .015f; y += .03f)
		SlashAt(y);
	Level().AddStar(StarType::Standard, {1.7f, 2.3f}, 0.f, {}, false, 1.f);
	Do("slash -3 2.3 3 2.3 0\nuntil popup Save Me");
	// The cut must have been counted even though the same slash ran into the star. The purchase
	// then has to lead to the next stage or the end of the level, not back into a stage that is
	// already won.
	EXPECT_LE(Level().leftPercent(), 0.f);
	const int stage = Level().stage();
	Do("press Purchase\nwait 2");
	EXPECT_TRUE(Level().stage() > stage || Level().status() != GameStatus::Playing);
}

TEST_F(FlowTest, NothingUrgesThePlayerWhileHelpIsOnItsWay)
{
	// With this tutorial unseen, a bonus on the board would normally bring it up.
	Data().userData().ResetTutorial("BonusTouch", false);
	Open(4);
	LoseSwords(1);
	Do("until playing\nbonus Bomb\nwait 0.4");
	// The last sword goes while the bonus is still out. Bonus and tutorial must both be gone a
	// second later, before the offer arrives.
	LoseSwords(0);
	Wait(1.f);
	EXPECT_FALSE(Object::FindInScene("Bonus"));
	EXPECT_FALSE(Level().isTutorialEnabled());
	Do("until popup Extra Sword Buy");
}

TEST_F(FlowTest, TheBarsMakeRoomForTheBalance)
{
	Open(10);
	WinStage();
	Do("wait 1\nuntil playing");
	const auto bar = [] { return Object::FindInScene("Boss Bar")->WorldPosition().y; };
	const auto boss = [] { return Level().boss()->Owner().GetBelow<BossAnimator>()->Owner().WorldPosition().y; };
	const float barAtRest = bar(), bossAtRest = boss(), edge = 5.68f;

	Popup *offer = PopupManager::CreateBoosterBuyPopup(BoosterType::Bomb, false, false);
	Popup *next = PopupManager::CreateBoosterBuyPopup(BoosterType::Shield, false, false);
	// Closing the first popup brings up the second, with a gap in which the bar might slip back.
	offer->SetNextPopup(next, true);
	offer->Show(true, true);
	Wait(.5f);
	offer->Close(true, true);
	// Also while one popup follows the other.
	while(next->status() != PopupStatus::Visible) {
		// A wait this short still runs one whole frame of a thirtieth of a second, so the places
		// are checked after each frame.
		Wait(.01f);
		EXPECT_GT(bar(), edge);
		EXPECT_FLOAT_EQ(boss(), bossAtRest);
	}
	next->Close(true, false);
	Wait(.5f);
	EXPECT_FLOAT_EQ(bar(), barAtRest);
	EXPECT_FLOAT_EQ(boss(), bossAtRest);
}

// A level that was resized looks like one that was opened in such a window.
TEST_F(FlowTest, FitsTheWindowWheneverItChanges)
{
	const auto placesOfHud = [] {
		Places places;
		// Parts are named by their order: part 0, part 1 and so on. Two looks can be compared as
		// long as the hud lists its parts in the same order.
		for(const SpriteRenderer *part : Object::FindInScene("hud")->GetAllBelow<SpriteRenderer>())
			places["part " + std::to_string(places.size())] = part->WorldBounds().Center();
		return places;
	};
	ExpectToFitTheWindow([this] { Open(3, LevelMode::Ninja); }, placesOfHud);
}

}
