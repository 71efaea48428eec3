/*
 * Plays popups through on a simulated clock: how they stack, hand over, close and come back, and
 * what the end of a level does to score, coins and lives. A test opens a popup with Shown, acts
 * through Press or Back, and lets Seconds run the animations before it looks at the controller.
 * Effects outside the popup are read from level.done and from the story, which TakeStory empties,
 * so each check sees only what came since the last one.
 */
#include "engine/render/Label.h"
#include "ui/PopupFixture.h"
#include "ui/WaitIndicator.h"

using PopupTest = PopupFixture;

TEST_F(PopupTest, OnlyTheTopmostTakesTouchesAndTheBackKey)
{
	Popup &first = Shown(PopupManager::CreateSettings("Home"));
	Popup &second = Shown(PopupManager::CreateAbout());
	// Shown by hand and not through Shown, because the test has to look while the popup is still
	// sliding in. During that time no popup is live, not even those below.
	Popup *third = PopupManager::CreateError();
	third->Show(true, true);
	EXPECT_FALSE(IsLive(first) || IsLive(second) || IsLive(*third)) << "while it slides in";
	Seconds(.6f);
	EXPECT_TRUE(IsLive(*third));

	GSEventManager::ScreenLock();
	EXPECT_FALSE(IsLive(*third));
	GSEventManager::ScreenUnlock();
	EXPECT_TRUE(IsLive(*third));

	Back();
	EXPECT_EQ(controller.TopPopup(), &second);
	EXPECT_TRUE(IsLive(second));
	EXPECT_FALSE(IsLive(first));
	Back();
	EXPECT_TRUE(IsLive(first));
	Back();
	EXPECT_THAT(controller.activePopups(), IsEmpty());
}

// The game stands still for as long as any popup is there, so it must not hear of a gap between two.
TEST_F(PopupTest, HandsOverWithoutAGap)
{
	const Subscription subscriptions[] = {EventManager::OnPopupLayerVisible.Subscribe([] { story.push_back("pause"); }),
		EventManager::OnPopupLayerInvisible.Subscribe([] { story.push_back("go on"); })};
	Popup &pause = Shown(PopupManager::CreatePausePopup(level));
	Press(pause, "End Game");
	// Long enough for one popup to leave and the next to arrive. Had the layer been empty in
	// between, the story would also hold "go on" and a second "pause".
	Seconds(1.2f);
	EXPECT_THAT(TakeStory(), ElementsAre("pause"));
	Popup &failed = *controller.TopPopup();
	EXPECT_EQ(failed.Owner().Name(), "Popup - Level Failed");
	EXPECT_EQ(failed.Owner().Find("backgroundRenderer")->Get<SpriteRenderer>()->color.a, failed.backgroundAlpha)
		<< "as dark as if it had come alone";
	Back();
	EXPECT_TRUE(failed.IsOnScreen()) << "a lost level cannot be left by the back key";
	// Two buttons in a row: the first decides, and the second must leave no trace in level.done.
	Press(failed, "Restart");
	Press(failed, "Cancel");
	Seconds(1.f);
	EXPECT_THAT(TakeStory(), ElementsAre("go on"));
	EXPECT_THAT(level.done, ElementsAre("reset", "restart"));
}

TEST_F(PopupTest, CanBeHiddenAndShownAgain)
{
	for(const char *name : {"Text Info", "Pause"}) {
		Popup &popup = Shown(controller.CreatePopup(name));
		// Closed twice on purpose. The second call must not count the popup out again, so the
		// count ends at 0.
		popup.Close(false, true);
		popup.Close(true, true);
		Seconds(.7f);
		EXPECT_EQ(popup.status(), PopupStatus::Invisible);
		EXPECT_EQ(controller.visiblePopupCount(), 0);
		Shown(&popup);
		EXPECT_TRUE(IsLive(popup));
		// Called back while it leaves.
		popup.Close(true, true);
		// Shorter than the way out, so the popup is called back halfway. It must count once, not
		// twice.
		Seconds(.2f);
		Shown(&popup);
		EXPECT_EQ(controller.visiblePopupCount(), 1);
		// Without the animation the count drops at once, with no time passing.
		popup.Close(true, false);
		EXPECT_EQ(controller.visiblePopupCount(), 0);
	}
}

TEST_F(PopupTest, UnknownNamesAreReported)
{
	EXPECT_EQ(controller.CreatePopup("Nonsense"), nullptr);
	EXPECT_THAT(Log::TakeErrors(), ElementsAre("Popup not found! Name: Nonsense"));
}

// The level has stored its result already, so leaving at any moment neither adds nor loses anything.
TEST_F(PopupTest, AWonLevelIsLeftOnceAndWithItsCoins)
{
	const int coins = game.User().softCoin();
	// From at once to long after the popup has settled. Next and Restart are both pressed each
	// time, and only the first may count.
	for(const float seconds : {0.f, .3f, 1.f, 5.f}) {
		SCOPED_TRACE(seconds);
		level.done.clear();
		Popup &popup = Shown(PopupManager::CreateLevelCompletePopup(level));
		Seconds(seconds);
		Press(popup, "Next");
		Press(popup, "Restart");
		Seconds(.6f);
		EXPECT_THAT(level.done, ElementsAre("map at 4"));
		EXPECT_EQ(game.User().softCoin(), coins);
		popup.Close(true, false);
	}
}

TEST_F(PopupTest, AWonLevelsScoreOnlyGrows)
{
	Shown(PopupManager::CreateLevelCompletePopup(level));
	const Label &label = *Object::FindInScene("scoreLabel")->Get<Label>();
	int shown = 0;
	for(int i = 0; i < 20; ++i) {
		// The label groups its digits, and stoi stops at a comma: "1,250" would be read as 1.
		std::string digits = label.Text();
		std::erase(digits, ',');
		const int before = std::exchange(shown, std::stoi(digits));
		EXPECT_GE(shown, before);
		Seconds(.1f);
	}
	EXPECT_EQ(shown, level.Result().TotalScore());
}

TEST_F(PopupTest, ALostLevelCostsOneLife)
{
	const int lives = Lives();
	Popup &patient = Shown(PopupManager::CreateLevelFailedPopup(level));
	// The life goes while the popup merely stands there, so the Restart that follows must not take
	// a second one.
	Seconds(3.f);
	EXPECT_EQ(Lives(), lives - 1);
	Press(patient, "Restart");
	Seconds(1.f);
	EXPECT_EQ(Lives(), lives - 1);

	// Faster than the sword that cuts the heart.
	Press(Shown(PopupManager::CreateLevelFailedPopup(level)), "Restart");
	Seconds(1.f);
	EXPECT_EQ(Lives(), lives - 2);

	// Whoever leaves the level sooner pays, too.
	Shown(PopupManager::CreateLevelFailedPopup(level)).Destroy();
	Seconds(.1f);
	EXPECT_EQ(Lives(), lives - 3);

	// With endless energy a lost level takes no fourth life.
	game.User().SetVGood("InfiniteEnergy", 1, false);
	Press(Shown(PopupManager::CreateLevelFailedPopup(level)), "Restart");
	Seconds(1.f);
	EXPECT_GE(Lives(), lives - 3);
}

TEST_F(PopupTest, TheLastLifeIsLostBeforeTheNextTry)
{
	// The loss uses up this one life, so Restart finds none left, offers energy and does not touch
	// the level.
	game.data->ChangeInGameItemCount(*game.User().energyItem(), 1, false);
	Press(Shown(PopupManager::CreateLevelFailedPopup(level)), "Restart");
	Seconds(.6f);
	EXPECT_THAT(Names(), ElementsAre("Level Failed", "Energy Buy"));
	EXPECT_THAT(level.done, IsEmpty());
	EXPECT_EQ(Lives(), 0);
}

TEST_F(PopupTest, WithoutLivesARefillIsOffered)
{
	game.data->ChangeInGameItemCount(*game.User().energyItem(), 0, false);
	Popup &start = Shown(PopupManager::CreateLevelStartPopup("Main", LevelMode::Casual, 3, true));
	Press(start, "Play");
	Seconds(.6f);
	EXPECT_THAT(Names(), ElementsAre("Level Start", "Energy Buy"));
	Back();
	EXPECT_TRUE(IsLive(start));
	Press(Shown(PopupManager::CreatePausePopup(level)), "Restart");
	Seconds(.6f);
	EXPECT_THAT(Names(), ElementsAre("Level Start", "Pause", "Energy Buy"));
	EXPECT_THAT(level.done, IsEmpty());
}

TEST_F(PopupTest, AShortWaitShowsNothing)
{
	const Ref<Object> overlay = Template::Instantiate("Wait Indicator");
	WaitIndicator &indicator = *overlay->Get<WaitIndicator>();
	const Object &star = *overlay->Find("loaderAnimation/star");
	const SpriteRenderer &darkness = *overlay->Find("backgroundRenderer")->Get<SpriteRenderer>();
	indicator.Show();
	Seconds(.3f);
	indicator.Hide();
	// The overlay removes itself after Hide, which empties the Ref and ends the loop. Star and
	// darkness belong to it and may be read only until then.
	while(overlay) {
		EXPECT_EQ(star.Scale().x, 0.f);
		EXPECT_EQ(darkness.color.a, 0.f);
		Frames(1);
	}
}
