/*
 * Runs AdManager against a fake advert service that the fixture plays itself. Load requests pile
 * up in a list until a test answers them, and the service's opened and closed callbacks are kept
 * so that a test can fire them by hand. What was shown and which callbacks ran goes into one
 * shared log, which is how their order is checked. A placement has to be loaded before it can be
 * shown.
 */
#include "online/AdManager.h"

#include <gmock/gmock.h>

#include "data/UserSessionData.h"
#include "online/SessionDataManager.h"
#include "online/SessionManager.h"
#include "support/GameFixture.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// A service that answers when the test says so.
struct Adverts : testing::Test {
	GameFixture game;
	std::optional<SessionManager> sessions{std::in_place, *game.data};
	std::vector<std::pair<std::string, AdManager::Service::Loaded>> loads;
	AdManager::Service::Opened open;
	AdManager::Service::Closed close;
	std::vector<std::string> log;
	bool isGoodMoment = true;

	Adverts()
	{
		game.data->SetLastFinishedLevel(Level::mainLevelSetName, LevelMode::Casual, 20, false);
		game.backEnd->Init();
		AdManager::Init(
			{.load = [this](const std::string &placement, auto answer) { loads.emplace_back(placement, answer); },
				.show =
					[this](const std::string &placement, auto onOpened, auto onClosed) {
						log.push_back(placement);
						open = onOpened;
						close = onClosed;
					},
				.canShow = [this](const std::string &) { return isGoodMoment; }});
	}
	// AdManager is static and outlives the fixture, while the service's lambdas hold its address.
	// They are replaced by ones that hold nothing before the members go.
	~Adverts() override
	{
		AdManager::Init({.load = [](auto &&...) {}, .show = nullptr});
	}

	// The names of what the service was asked for since the last answer.
	std::vector<std::string> Answer(const std::string &error)
	{
		std::vector<std::string> names;
		// The list is emptied before the first answer, because an answer may make AdManager ask
		// for another load. That request then lands in the fresh list instead of growing the one
		// being walked through.
		for(const auto &[placement, answer] : std::exchange(loads, {})) {
			names.push_back(placement);
			answer(error);
		}
		return names;
	}
	void Pass(double seconds)
	{
		game.Pass(seconds);
		AdManager::Update();
	}
};

}

TEST_F(Adverts, InterstitialsComeWhenTheyAreThereAndDue)
{
	// There is no rule for the map.
	EXPECT_THAT(Answer("no connection"),
		ElementsAre("LevelFail", "LevelComplete", "LevelQuit", "energyRefillReward", "saveMeReward"));
	// These seconds move the clock but don't bring the retries nearer: after 29 more, the
	// interstitials still haven't been asked for again.
	game.now += 1000;
	EXPECT_FALSE(AdManager::ShouldShowAdInLocation(AdManager::AdLocation::LevelQuit));
	EXPECT_FALSE(AdManager::ShowAdInLocation(AdManager::AdLocation::LevelQuit));
	// The videos are asked for again within 29 seconds of a failure, the interstitials between 29
	// and 30.5.
	Pass(29.);
	EXPECT_THAT(Answer(""), ElementsAre("energyRefillReward", "saveMeReward"));
	Pass(1.5);
	EXPECT_THAT(Answer(""), ElementsAre("LevelFail", "LevelComplete", "LevelQuit"));

	EXPECT_FALSE(AdManager::ShouldShowAdInLocation(AdManager::AdLocation::Map));
	isGoodMoment = false;
	EXPECT_FALSE(AdManager::ShouldShowAdInLocation(AdManager::AdLocation::LevelQuit));
	isGoodMoment = true;
	EXPECT_TRUE(AdManager::ShouldShowAdInLocation(AdManager::AdLocation::LevelQuit));
	const auto opened = AdManager::OnInterstitialOpened.Subscribe([this] { log.push_back("music off"); });
	const auto closed = AdManager::OnInterstitialClosed.Subscribe([this] { log.push_back("music on"); });
	EXPECT_TRUE(AdManager::ShowAdInLocation(AdManager::AdLocation::LevelQuit, [this] { log.push_back("back"); }));
	// The first advert is on its way, though not opened yet, and that is enough to refuse a
	// second.
	EXPECT_FALSE(AdManager::ShowAdInLocation(AdManager::AdLocation::LevelQuit));
	open();
	// The next interstitial is requested while this one is still open.
	EXPECT_THAT(Answer(""), ElementsAre("LevelQuit"));
	close(AdManager::RewardedVideoStatus::Finished);
	// The caller's own callback runs before the subscribers hear that the advert is closed.
	EXPECT_THAT(log, ElementsAre("LevelQuit", "music off", "back", "music on"));
	// The replacement is loaded, so it is the advert just shown that forbids another.
	EXPECT_FALSE(AdManager::ShouldShowAdInLocation(AdManager::AdLocation::LevelQuit));
	EXPECT_EQ(AdManager::interstitialImpressions(), 1);
	EXPECT_EQ(game.User().sessionData().GetLastSession()->interstitialAdImpression, 1);
}

TEST_F(Adverts, AVideoIsShownOnceAndTellsHowItEnded)
{
	int ready = 0;
	const auto subscription = AdManager::OnRewardedVideoReady.Subscribe([&] { ++ready; });
	const auto note = [this](AdManager::RewardedVideoStatus status) { log.emplace_back(NameOf(status)); };
	// A refused video doesn't call back: the log below has no entry from this attempt.
	EXPECT_FALSE(AdManager::ShowRewardedVideo(AdManager::RewardedVideoLocation::SaveMe, note));
	Answer("");
	// All five loads are answered, but just the two rewarded placements announce themselves.
	EXPECT_EQ(ready, 2);
	EXPECT_TRUE(AdManager::ShowRewardedVideo(AdManager::RewardedVideoLocation::SaveMe, note));
	EXPECT_FALSE(AdManager::IsRewardedVideoReady(AdManager::RewardedVideoLocation::SaveMe));
	EXPECT_TRUE(AdManager::IsRewardedVideoReady(AdManager::RewardedVideoLocation::EnergyRefill));
	// Unlike an interstitial, a video is replaced after it has closed.
	EXPECT_THAT(loads, IsEmpty());
	close(AdManager::RewardedVideoStatus::Skipped);
	EXPECT_THAT(log, ElementsAre("saveMeReward", "Skipped"));
	EXPECT_THAT(Answer(""), ElementsAre("saveMeReward"));
	EXPECT_TRUE(AdManager::IsRewardedVideoReady(AdManager::RewardedVideoLocation::SaveMe));
	// A skipped video counts as an impression too.
	EXPECT_EQ(game.User().sessionData().GetLastSession()->rewardedVideoImpression, 1);
}
