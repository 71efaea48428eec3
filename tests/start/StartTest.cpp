/*
 * Starts the whole program without window or sound and drives it through the home screen, levels,
 * popups, news, reminders, adverts and failed saves. Application::Frame moves it on by 1/64 second
 * at a time, while scene loading, downloads and file writing take real time, so tests wait for
 * those in bounded loops or call FileWriter::Finish. Most tests begin with ReachMenu, since popups
 * and scene objects are there only once the home screen is.
 */
#include "core/EventManager.h"
#include "engine/base/FileWriter.h"
#include "engine/base/Random.h"
#include "engine/platform/Application.h"
#include "engine/platform/Input.h"
#include "engine/scene/SceneTest.h"
#include "ninjaplus/UserDataNP.h"
#include "online/SessionDataManager.h"
#include "services/ServerData.h"
#include "services/SocialManager.h"
#include "stagecraft/QualityManager.h"
#include "stagecraft/SceneController.h"
#include "start/HouseAdvert.h"
#include "start/Loader.h"
#include "start/NewsManager.h"
#include "start/StartedGame.h"
#include "support/FullDisk.h"
#include "support/TempFolder.h"
#include "support/WebServer.h"
#include "ui/Button.h"
#include "ui/Popup.h"
#include "ui/PopupController.h"
#include "ui/popups/PopupManager.h"

namespace {

const std::vector<LoadingTip> TIPS{{"A", "Tip A"}, {"B", "Tip B"}, {"C", "Tip C"}};

}

TEST(LoaderTest, TipsComeByTheirWeightsAndNeverTwiceInARow)
{
	const TempFolder folder;
	const auto next = [&](const Loader::TipWeights &weights) { return Loader::GetRandomTip(TIPS, weights); };
	// Only C can come: A was seen last, B weighs nothing and Unknown is no tip in the list.
	const Loader::TipWeights weights{{"Unknown", 100}, {"A", 5}, {"B", 0}, {"C", 1}};
	for(int i = 0; i < 10; ++i) {
		Preferences::Set("LAST_SEEN_TIP", "A");
		EXPECT_EQ(next(weights), "C");
	}
	std::map<std::string, int> counts;
	std::string last;
	for(int i = 0; i < 60; ++i) {
		// Without weights the tips are equally likely, about 20 each in 60 draws. More than 10
		// leaves room for chance.
		const std::string tip = next({});
		EXPECT_NE(tip, last);
		++counts[last = tip];
	}
	for(const LoadingTip &tip : TIPS)
		EXPECT_GT(counts[tip.name], 10);
	EXPECT_EQ(Loader::GetRandomTip({}, weights), "");
	// The second round finds A as the tip seen last and must still return it.
	for(int i = 0; i < 2; ++i)
		EXPECT_EQ(Loader::GetRandomTip({{"A", ""}}, {}), "A") << "there is no other";
}

namespace {

class RootTest : public StartedGame {
protected:
	RootTest() { Start(); }
	// The held key is global and would reach the next test. The program stops here, before the
	// base class lets go of the services and the folder.
	~RootTest() override
	{
		Input::HoldBack(false);
		Application::Stop();
	}
	static void Seconds(double seconds)
	{
		// Rounds up to whole frames, so .1 seconds are 7 frames. Sixty-fourths add up without
		// rounding errors.
		for(double passed = 0.; passed < seconds; passed += 1. / 64.)
			Application::Frame(1. / 64., false);
	}

	// How long a scene takes to come is up to the machine.
	static void ReachMenu()
	{
		// Gives up after 200 rounds, about 22 seconds of game time, so a scene that does not come
		// fails the test instead of hanging it.
		for(int i = 0; i < 200 && World::SceneName() != "Menu"; ++i)
			Seconds(.1);
		Seconds(1.);
	}

	static std::vector<Popup *> Popups()
	{
		return PopupController::Instance() ? PopupController::Instance()->activePopups() : std::vector<Popup *>();
	}
};

}

TEST_F(RootTest, AHeldBackKeyRepeats)
{
	ReachMenu();
	int presses = 0;
	const Subscription subscription = EventManager::OnPhysicalBackButtonPressed.Subscribe([&] { ++presses; });
	// The repeats have to count real time, since the game's clock stands still here.
	Clock::SetScale(0.f);
	Input::HoldBack(true);
	Seconds(2.);
	EXPECT_EQ(presses, 3);
	Clock::SetScale(1.f);
}

TEST_F(RootTest, ABackKeyHeldDownClosesWhatLiesOverTheHomeScreenButNotTheGame)
{
	ReachMenu();
	PopupManager::CreateSettings("Home")->Show(true, true);
	Seconds(1.);
	Input::HoldBack(true);
	// The repeats of a held key may close the popup but must not go on to quit. That takes a new
	// press after the key was let go.
	Seconds(4.);
	EXPECT_TRUE(Popups().empty());
	EXPECT_FALSE(Application::IsQuitting());
	Input::HoldBack(false);
	Seconds(1.);
	Input::HoldBack(true);
	Seconds(.1);
	EXPECT_TRUE(Application::IsQuitting());
}

TEST_F(RootTest, ALevelStaysPausedWhileTheBackKeyIsHeldDown)
{
	ReachMenu();
	SceneController::LoadGame("Main", LevelMode::Casual, 1);
	for(int i = 0; i < 200 && World::SceneName() != "Game"; ++i)
		Seconds(.1);
	Seconds(3.);
	ASSERT_TRUE(Popups().empty());
	Input::HoldBack(true);
	// Looks four times within more than three seconds, so a repeat that closed the pause popup
	// would be noticed.
	for(int i = 0; i < 4; ++i) {
		Seconds(.8);
		ASSERT_EQ(Popups().size(), 1u);
		EXPECT_EQ(Popups()[0]->status(), PopupStatus::Visible);
	}
}

TEST_F(RootTest, ALevelCanBeSeenThatWasPausedWhenItAppeared)
{
	ReachMenu();
	SceneController::LoadScene("Game");
	// Goes on by single frames to catch the level just as it appears, while its curtain may still
	// be down.
	for(int i = 0; i < 200 && World::SceneName() != "Game"; ++i)
		Seconds(1. / 64.);
	Seconds(1. / 64.);
	Application::SetPaused(true);
	Application::SetPaused(false);
	ASSERT_EQ(Popups().size(), 1u);
	Seconds(1.);
	const Object *curtain = Object::FindInScene("Curtain");
	EXPECT_TRUE(!curtain || !curtain->IsActive());
}

TEST_F(RootTest, TheSavedGameKnowsWhatTheSocialNetworkSaysOfThePlayer)
{
	ReachMenu();
	SocialManager::Instance().SetBasicFBData({"", "female", {}, {}});
	// An answer without a gender must not wipe out the one known before.
	SocialManager::Instance().SetBasicFBData({});
	EXPECT_EQ(services->dataManager.userData().playerGender(), "female");
	EXPECT_TRUE(services->dataManager.remoteNotificationRegisteredOnce());
}

TEST_F(RootTest, TheHomeScreenFollowsThePointer)
{
	ReachMenu();
	const Object &rocks = *Object::FindInScene("rocks"), &plant = *Object::FindInScene("frontfPlantLeft");
	const float far = rocks.WorldPosition().x, near = plant.WorldPosition().x;
	Input::Hover({1.f, 0.f});
	Seconds(2.);
	EXPECT_LT(rocks.WorldPosition().x, far - .2f);
	// Both shifts are negative, so the smaller one means that the plant in front moves further
	// than the rocks.
	EXPECT_LT(plant.WorldPosition().x - near, rocks.WorldPosition().x - far);
	Input::Hover({0.f, 0.f});
	Seconds(4.);
	EXPECT_NEAR(rocks.WorldPosition().x, far, .001f);
}

TEST_F(RootTest, MakersOfTheGameSetEachQualityByItself)
{
	ReachMenu();
	DataManager &data = services->dataManager;
	data.SetDebugModeEnable(true);
	Seconds(.1);
	EXPECT_EQ(Object::FindInScene("Particle Low"), nullptr) << "players see none of it";
	// Debug mode alone does not show the buttons; the player must be a test user too.
	data.userData().SetTestUser(true, false);
	Seconds(.1);
	QualityManager::SetQuality("High");
	Button *button = Object::FindInScene("Particle Low")->Get<Button>();
	// Tells the button's parent of the press, as it is the parent that acts on it.
	button->Owner().Parent()->Send("On_ButtonUp", button);
	// Only the particles change. The materials keep the Medium that the High preset gave them.
	EXPECT_EQ(QualityManager::qualitySettings().particleQuality, QualityLevel::Low);
	EXPECT_EQ(QualityManager::qualitySettings().materialQuality, QualityLevel::Medium);
	data.SetDebugModeEnable(false);
	Seconds(.1);
	EXPECT_EQ(Object::FindInScene("Particle Low"), nullptr);
}

TEST_F(RootTest, NewsAreReadyWhenTheirPictureIsHere)
{
	const WebServer server({{"/picture", WebServer::Page("a picture")}});
	const auto item = [&](int id, const std::string &imageId, const std::string &path) {
		NewsItem news;
		news.newsId = id;
		news.imageId = imageId;
		news.imageURL = path.empty() ? "" : server.Url(path);
		return news;
	};
	UserData &user = services->dataManager.userData();
	user.SetLastSeenNewsId(6, false);
	Seconds(1.);
	NewsManager &news = *NewsManager::Instance();
	const auto ready = [&](size_t count) {
		// The server answers in real time, so each round also sleeps for a millisecond. After
		// 10000 rounds whatever is there is returned, and the comparison fails if it is too
		// little.
		for(int i = 0; i < 10000 && news.NewsItems().size() < count; ++i) {
			Seconds(.01);
			usleep(1000);
		}
		std::vector<int> ids;
		for(const NewsItem &one : news.NewsItems())
			ids.push_back(one.newsId);
		return ids;
	};
	// 6 has been seen already, the picture of 7 is missing, and the image id of 10 would lead out
	// of the folder. 9 needs no picture and 8 gets one, so these two are left.
	SessionDataManager::Instance().SetNewsItems({item(6, "", ""), item(7, "lost", "/missing"),
		item(8, "sword", "/picture"), item(9, "", ""), item(10, "../../x", "/picture")});
	EXPECT_THAT(ready(2), ElementsAre(9, 8));
	const std::string picture = folder / NewsManager::GetCachePath(news.NewsItems().back());
	EXPECT_EQ(Files::Read(picture).content, "a picture");

	news.DidShowNews(9);
	// Showing the older 8 after 9 does not lower the last seen id, and the picture is deleted once
	// its news was shown.
	news.DidShowNews(8);
	EXPECT_FALSE(news.ShouldShowNews());
	EXPECT_FALSE(std::filesystem::exists(picture));
	EXPECT_EQ(user.lastSeenNewsId(), 9);
	SessionDataManager::Instance().SetNewsItems({});
}

TEST_F(RootTest, AFailedSaveIsToldWhereThePlayerCanReadIt)
{
	ReachMenu();
	SceneController::LoadMap(1, false, ShowReason::PlayerQuitLevel);
	Seconds(.1);
	// Fails during the loading screen, so the popup has to wait until the menu is there.
	EventManager::UserDataSaveFailed();
	Seconds(.1);
	EXPECT_THAT(Popups(), IsEmpty());
	for(int i = 0; i < 200 && Popups().empty(); ++i)
		Seconds(.1);
	EXPECT_EQ(World::SceneName(), "Menu");
	ASSERT_EQ(Popups().size(), 1u);
	// A save that succeeds takes the popup away.
	FileWriter::Finish();
	Seconds(1.);
	EventManager::UserDataSaveFailed();
	Seconds(1.);
	EXPECT_EQ(Popups().size(), 1u);

	Popups().front()->Close(true, false);
	Seconds(1.);
	EXPECT_THAT(Popups(), IsEmpty());
	// Once the player has closed the popup, a new failure is told again.
	EventManager::UserDataSaveFailed();
	Seconds(1.);
	EXPECT_EQ(Popups().size(), 1u);
}

TEST_F(RootTest, RemindersWaitWhileThePlayerIsAway)
{
	std::set<int> waiting;
	// Keeps the ids of the reminders that are scheduled and not cancelled. Pausing schedules them
	// and resuming cancels them, unless the setting is off.
	Restart({.add = [&](const auto &reminder) { waiting.insert(reminder.id); },
		.cancel =
			[&](const std::vector<int> &ids) {
				for(const int id : ids)
					waiting.erase(id);
			}});
	ReachMenu();
	Application::SetPaused(true);
	EXPECT_FALSE(waiting.empty());
	Application::SetPaused(false);
	EXPECT_TRUE(waiting.empty());
	services->dataManager.SetReminderNotificationsEnabled(false);
	Application::SetPaused(true);
	EXPECT_TRUE(waiting.empty());
}

TEST_F(RootTest, AdvertsBetweenScreensAreSeldomAndNotForBuyers)
{
	ReachMenu();
	const AdManager::Service adverts = HouseAdvert::Network(false);
	EXPECT_FALSE(adverts.canShow("")) << "so soon";
	Clock::Advance(600.);
	EXPECT_TRUE(adverts.canShow(""));
	const auto show = [&](const char *placement) {
		adverts.show(
			placement, [] {}, nullptr);
	};
	// A rewarded video does not restart the waiting time, but an advert after leaving a level
	// does.
	show("saveMeReward");
	EXPECT_TRUE(adverts.canShow("")) << "a video is the player's own wish";
	show("LevelQuit");
	EXPECT_FALSE(adverts.canShow("")) << "there was one just now";
	Clock::Advance(600.);
	EXPECT_TRUE(adverts.canShow(""));
	ServerData paid;
	// The data carries the player's own id together with the mark of a purchase. From then on even
	// the long wait changes nothing.
	paid.playerId = services->dataManager.userData().playerId();
	paid.segments = {{"IAP", "true"}};
	services->dataManager.userData().IngestServerData(paid);
	EXPECT_FALSE(adverts.canShow(""));
}

// Ninja Plus keeps its progress in the preferences.
TEST_F(RootTest, AFullDiskIsToldInNinjaPlus)
{
	ReachMenu();
	SceneController::LoadMapNP(1, false, ShowReason::PlayerQuitLevel);
	for(int i = 0; i < 200 && World::SceneName() != "MapNP"; ++i)
		Seconds(.1);
	Seconds(1.);
	{
		// While this lives files cannot grow beyond 100 bytes, so writes fail. The end of the
		// block gives the room back.
		const FullDisk disk;
		UserDataNP::RecordLevelComplete();
		FileWriter::Finish();
		Seconds(1.);
		ASSERT_EQ(Popups().size(), 1u);
		// There is still no room.
		services->dataManager.userData().Save();
		FileWriter::Finish();
		Seconds(1.);
		// The second failure must not open a second popup.
		EXPECT_EQ(Popups().size(), 1u);
	}
	services->dataManager.userData().Save();
	FileWriter::Finish();
	Seconds(2.);
	EXPECT_THAT(Popups(), IsEmpty());
	// Reads from the disk again, so the level can be there only if the refused progress was
	// written after all.
	Preferences::Reload();
	EXPECT_EQ(UserDataNP::GetLastCompletedLevel(), 1);
}

TEST_F(RootTest, WhatTheDiskRefusedIsSavedAtTheEnd)
{
	ReachMenu();
	// Ends earlier writes while there is still room, so that only the coins are refused.
	FileWriter::Finish();
	Seconds(.1);
	{
		const FullDisk disk;
		services->dataManager.SetSoftCoin(4711, true);
		FileWriter::Finish();
		Seconds(.1);
	}
	// No save is asked for after the room is back, so stopping the program has to write the coins.
	Restart();
	EXPECT_EQ(services->dataManager.userData().softCoin(), 4711);
	Application::SetPaused(true);
	// A change made while the program is paused must reach the disk as well.
	services->dataManager.SetSoundEnabled(false);
	Restart();
	EXPECT_FALSE(services->dataManager.isSoundEnabled());
}
