#include "core/EventManager.h"
#include "engine/base/FileWriter.h"
#include "engine/base/Random.h"
#include "engine/platform/Application.h"
#include "engine/platform/Input.h"
#include "engine/scene/SceneTest.h"
#include "online/SessionDataManager.h"
#include "stagecraft/SceneController.h"
#include "start/Loader.h"
#include "start/NewsManager.h"
#include "start/StartGame.h"
#include "support/TempFolder.h"
#include "support/WebServer.h"
#include "ui/Popup.h"
#include "ui/PopupController.h"

namespace {

const std::vector<LoadingTip> TIPS{{"A", "Tip A"}, {"B", "Tip B"}, {"C", "Tip C"}};

}

TEST(LoaderTest, TipsComeByTheirWeightsAndNeverTwiceInARow)
{
	const TempFolder folder;
	const auto next = [&](const Loader::TipWeights &weights) { return Loader::GetRandomTip(TIPS, weights); };
	const Loader::TipWeights weights{{"Unknown", 100}, {"A", 5}, {"B", 0}, {"C", 1}};
	for(int i = 0; i < 10; ++i) {
		Preferences::Set("LAST_SEEN_TIP", "A");
		EXPECT_EQ(next(weights), "C");
	}
	std::map<std::string, int> counts;
	std::string last;
	for(int i = 0; i < 60; ++i) {
		const std::string tip = next({});
		EXPECT_NE(tip, last);
		++counts[last = tip];
	}
	for(const LoadingTip &tip : TIPS)
		EXPECT_GT(counts[tip.name], 10);
	EXPECT_EQ(Loader::GetRandomTip({}, weights), "");
	for(int i = 0; i < 2; ++i)
		EXPECT_EQ(Loader::GetRandomTip({{"A", ""}}, {}), "A") << "there is no other";
}

namespace {

class RootTest : public testing::Test {
protected:
	RootTest()
	{
		Application::Start({.window = false, .sound = false});
		services = StartGame();
	}
	~RootTest() override
	{
		Input::HoldBack(false);
		Application::Stop();
	}
	static void Seconds(double seconds)
	{
		for(double passed = 0.; passed < seconds; passed += 1. / 64.)
			Application::Frame(1. / 64., false);
	}

	// How long a scene takes to come is up to the machine.
	static void ReachMenu()
	{
		for(int i = 0; i < 200 && World::SceneName() != "Menu"; ++i)
			Seconds(.1);
		Seconds(1.);
	}

	const TempFolder folder;
	std::unique_ptr<Services> services;
};

}

TEST_F(RootTest, AHeldBackKeyRepeats)
{
	ReachMenu();
	int presses = 0;
	const Subscription subscription = EventManager::OnPhysicalBackButtonPressed.Subscribe([&] { ++presses; });
	Clock::SetScale(0.f);
	Input::HoldBack(true);
	Seconds(2.);
	EXPECT_EQ(presses, 3);
	Clock::SetScale(1.f);
}

TEST_F(RootTest, TheHomeScreenFollowsThePointer)
{
	ReachMenu();
	const Object &rocks = *Object::FindInScene("rocks"), &plant = *Object::FindInScene("frontfPlantLeft");
	const float far = rocks.WorldPosition().x, near = plant.WorldPosition().x;
	Input::Hover({1.f, 0.f});
	Seconds(2.);
	EXPECT_LT(rocks.WorldPosition().x, far - .2f);
	EXPECT_LT(plant.WorldPosition().x - near, rocks.WorldPosition().x - far);
	Input::Hover({0.f, 0.f});
	Seconds(4.);
	EXPECT_NEAR(rocks.WorldPosition().x, far, .001f);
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
		for(int i = 0; i < 10000 && news.NewsItems().size() < count; ++i) {
			Seconds(.01);
			usleep(1000);
		}
		std::vector<int> ids;
		for(const NewsItem &one : news.NewsItems())
			ids.push_back(one.newsId);
		return ids;
	};
	SessionDataManager::Instance().SetNewsItems({item(6, "", ""), item(7, "lost", "/missing"),
		item(8, "sword", "/picture"), item(9, "", ""), item(10, "../../x", "/picture")});
	EXPECT_THAT(ready(2), ElementsAre(9, 8));
	const std::string picture = folder / NewsManager::GetCachePath(news.NewsItems().back());
	EXPECT_EQ(Files::Read(picture).content, "a picture");

	news.DidShowNews(9);
	news.DidShowNews(8);
	EXPECT_FALSE(news.ShouldShowNews());
	EXPECT_FALSE(std::filesystem::exists(picture));
	EXPECT_EQ(user.lastSeenNewsId(), 9);
	SessionDataManager::Instance().SetNewsItems({});
}

TEST_F(RootTest, AFailedSaveIsToldWhereThePlayerCanReadIt)
{
	const auto popups = [] {
		return PopupController::Instance() ? PopupController::Instance()->activePopups() : std::vector<Popup *>();
	};
	ReachMenu();
	SceneController::LoadMap(1, false, ShowReason::PlayerQuitLevel);
	Seconds(.1);
	EventManager::UserDataSaveFailed();
	Seconds(.1);
	EXPECT_THAT(popups(), IsEmpty());
	for(int i = 0; i < 200 && popups().empty(); ++i)
		Seconds(.1);
	EXPECT_EQ(World::SceneName(), "Menu");
	ASSERT_EQ(popups().size(), 1u);
	// A save that succeeds takes the popup away.
	FileWriter::Finish();
	Seconds(1.);
	EventManager::UserDataSaveFailed();
	Seconds(1.);
	EXPECT_EQ(popups().size(), 1u);

	popups().front()->Close(true, false);
	Seconds(1.);
	EXPECT_THAT(popups(), IsEmpty());
	EventManager::UserDataSaveFailed();
	Seconds(1.);
	EXPECT_EQ(popups().size(), 1u);
}
