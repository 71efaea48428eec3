/*
 * Checks what the back end does with purchases, lost levels, store visits and delays, and how
 * SessionDataManager spaces adverts. Purchases are answered later, so a test sends a request, lets
 * game time pass and then reads the balance and the goods. Lost levels, in contrast, are answered
 * within the call. Several tests restart the game to see what was saved and what belonged to one
 * run.
 */
#include "online/GSManager.h"

#include <gmock/gmock.h>
#include <nlohmann/json.hpp>

#include "data/GSAnalyticsData.h"
#include "online/SessionDataManager.h"
#include "services/GSEventManager.h"
#include "support/GameFixture.h"

using Level::mainLevelSetName;
using testing::ElementsAre;

namespace {

struct Purchases : testing::Test {
	GameFixture game;
	std::vector<std::string> log;

	auto Note(const char *text)
	{
		// The balance is read when the callback runs, not when it is made, so the log tells
		// whether the coins were already taken by then.
		return [this, text](const BEResponse &) { log.push_back(text + std::to_string(game.User().hardCoin())); };
	}
	bool BuyBombs(int count, int cost)
	{
		return game.backEnd->BuyBoosterWithHardCoins("Bomb", count, cost, Note("bought "), Note("refused "));
	}
	int Bombs() { return game.data->GetInGameItem("Bomb")->count(); }
};

}

TEST_F(Purchases, OneAtATimeWithTheScreenLocked)
{
	game.data->SetHardCoin(30, false);
	const int bombs = Bombs();
	const auto lock = GSEventManager::OnScreenLock.Subscribe([this] { log.push_back("lock"); });
	const auto unlock = GSEventManager::OnScreenUnlock.Subscribe([this] { log.push_back("unlock"); });

	EXPECT_TRUE(BuyBombs(5, 12));
	// One purchase is pending, so this one is turned down through the return value alone; its
	// "refused" callback stays silent.
	EXPECT_FALSE(BuyBombs(5, 12));
	game.Pass(.1);
	// The price is taken when the answer comes, not when the request is sent.
	EXPECT_EQ(game.User().hardCoin(), 30);
	// What the player wins meanwhile is not lost.
	game.data->AddHardCoin(100, false);
	game.Pass(.1);
	// The price comes off the balance at the time of the answer: 30 + 100 - 12 = 118. The screen
	// stays locked until the callback has run.
	EXPECT_THAT(log, ElementsAre("lock", "bought 118", "unlock"));
	EXPECT_EQ(Bombs(), bombs + 5);
	EXPECT_TRUE(game.backEnd->CanMakeHardRequests());
}

TEST_F(Purchases, CostAndAmount)
{
	struct Case {
		int coins, count, cost, coinsLeft, gained;
	};
	// In order: just enough coins; one too few, so nothing changes; a stated cost of 0, for which
	// 12 are charged all the same (20 - 12 = 8); and 15 bombs asked for at 12 coins, which bring
	// 3.
	for(const Case &c :
		{Case{12, 5, 12, 0, 5}, Case{11, 5, 12, 11, 0}, Case{20, 5, 0, 8, 5}, Case{50, 15, 12, 38, 3}}) {
		game.data->SetHardCoin(c.coins, false);
		// Bombs from the earlier cases remain, so each gain is measured from here.
		const int before = Bombs();
		BuyBombs(c.count, c.cost);
		game.Pass(.2);
		EXPECT_EQ(game.User().hardCoin(), c.coinsLeft);
		EXPECT_EQ(Bombs(), before + c.gained);
	}
}

TEST_F(Purchases, ACallbackThatThrowsLeavesNothingLocked)
{
	game.data->SetHardCoin(30, false);
	game.backEnd->BuySaveMeWithHardCoins(
		9, [](const BEResponse &) { throw std::runtime_error("popup"); }, nullptr);
	// The exception travels out through the frame that delivers the answer. Lock and pending
	// request must be cleared on that way as well, or no later purchase would be accepted.
	EXPECT_THROW(game.Pass(.2), std::runtime_error);
	EXPECT_FALSE(game.backEnd->IsScreenLocked());
	EXPECT_TRUE(BuyBombs(1, 1));
}

TEST_F(Purchases, SoftCoinsAndEndlessEnergy)
{
	game.data->SetHardCoin(100, false);
	// The pack's name decides, not the two numbers: the price is 100 - 72 = 28 coins, and neither
	// 0 nor 500 shows up in the result.
	game.backEnd->BuySoftCoinsWithHardCoins(0, 500, "Pack2", nullptr, nullptr);
	game.Pass(.2);
	EXPECT_EQ(game.User().hardCoin(), 72);
	EXPECT_EQ(game.User().softCoin(), 3000);

	game.backEnd->BuyEnergyRefillWithHardCoins(9, nullptr, nullptr);
	game.Pass(.2);
	EXPECT_EQ(game.User().GetVGoodCount("EnergyRefill"), 1);
	game.backEnd->EnergyRefillUsed();
	// A frame without any time is enough for the used refill to be taken away.
	game.Pass(0.);
	EXPECT_EQ(game.User().GetVGoodCount("EnergyRefill"), 0);
}

TEST(BackEnd, GreetsANewPlayerOnce)
{
	GameFixture game;
	int greetings = 0;
	const auto subscription = GSEventManager::OnHandShakeCompleted.Subscribe([&](bool) { ++greetings; });
	game.backEnd->Init();
	// The handshake is complete when Init returns; no time has to pass.
	EXPECT_EQ(greetings, 1);
	EXPECT_TRUE(game.backEnd->IsGSCompletelyReady());
	EXPECT_NE(game.User().segments().Find("IAP"), nullptr);
	EXPECT_EQ(SessionDataManager::Instance().infoBadges().size(), 2u);
	game.Restart();
	game.backEnd->Init();
	// The segment came with the first greeting and is not given again in the second run.
	EXPECT_EQ(game.User().segments().Find("IAP"), nullptr);
}

TEST(BackEnd, RemindsOfBoostersAfterManyLostLevels)
{
	GameFixture game;
	// The reminder is read as soon as the call returns, and the callback writes to a local
	// variable, so the answer has to come during the call.
	const auto fail = [&](ReportLevelEventType type = ReportLevelEventType::Fail) {
		std::string reminder;
		game.backEnd->ReportCurrentStateAndGetAdjustments(
			type, "Casual", 7, {}, [&](const LevelStartParameters &start) { reminder = start.powerUpToRemind; });
		return reminder;
	};
	// The first reminder takes six lost levels, the next one three more.
	for(int lost = 1; lost <= 9; ++lost)
		EXPECT_EQ(fail(), lost == 6 || lost == 9 ? "Bomb" : "") << lost;
	EXPECT_EQ(fail(ReportLevelEventType::Start), "");
	// Using the booster starts the count afresh: six losses are needed again, not three.
	game.backEnd->BoosterUsed("Bomb", 1);
	for(int lost = 1; lost <= 6; ++lost)
		EXPECT_EQ(fail(), lost == 6 ? "Bomb" : "") << lost;
}

TEST(BackEnd, OffersTheStarterPackToFrequentVisitors)
{
	GameFixture game;
	for(int visit = 1; visit <= 7; ++visit) {
		game.backEnd->StoreOpened("Map");
		game.Pass(0.);
		// The sixth visit brings the offer, and the seventh doesn't add a second one.
		EXPECT_EQ(game.User().specialOffers().size(), visit < 6 ? 0u : 1u);
	}
	EXPECT_EQ(game.User().GetSpecialOfferStatus("StarterPack")->number, 1);
	// Counting began again with the offer, so just the seventh visit is in it.
	EXPECT_EQ(game.User().GetBackEndData().numStoreOpens, 1);
	game.Restart();
	EXPECT_EQ(game.User().GetBackEndData().starterPackTracker.numShown, 1);
}

TEST(BackEnd, OffersBuyersNoStarterPack)
{
	GameFixture game;
	// With this segment, the same seven visits that brought the offer above bring none.
	game.User().AddSegmentForThisRun("IAP", "true");
	for(int visit = 1; visit <= 7; ++visit)
		game.backEnd->StoreOpened("Map");
	game.Pass(0.);
	EXPECT_TRUE(game.User().specialOffers().empty());
}

TEST(BackEnd, RemembersTheHighestLevelStarted)
{
	GameFixture game;
	game.backEnd->DidStartLevel(mainLevelSetName, LevelMode::Casual, 5);
	// A lower level started later must not replace the 5.
	game.backEnd->DidStartLevel(mainLevelSetName, LevelMode::Casual, 3);
	game.Restart();
	EXPECT_EQ(*game.User().gsAnalyticsData().GetString("Casual_start"), "5");
}

TEST(BackEnd, IsAskedAgainWhenItsLongestDelayIsOver)
{
	GameFixture game;
	const double now = Clock::RealTime();
	// The longer delay wins: 10 seconds asked for after 60 leave the time at now + 60. The exact
	// comparison relies on the clock standing still between these calls.
	game.backEnd->DelayNextUpdate(60.f);
	game.backEnd->DelayNextUpdate(10.f);
	EXPECT_EQ(game.backEnd->nextUpdateMinTime(), now + 60.);
	game.backEnd->ResetUpdateMinTime();
	game.backEnd->DelayNextUpdate(10.f);
	EXPECT_EQ(game.backEnd->nextUpdateMinTime(), now + 10.);
}

TEST(SessionData, AdvertsKeepTheirDistance)
{
	GameFixture game;
	game.backEnd->Init();
	SessionDataManager &session = SessionDataManager::Instance();
	session.DidShowAdInLocation("LevelQuit");
	// An hour is plenty of distance, so the refusal is due to the player's progress; finishing
	// level 10 lifts it.
	game.now += 3600;
	EXPECT_FALSE(session.ShouldShowAdInLocation("LevelQuit"));
	game.data->SetLastFinishedLevel(mainLevelSetName, LevelMode::Casual, 10, false);
	EXPECT_TRUE(session.ShouldShowAdInLocation("LevelQuit"));
	EXPECT_FALSE(session.ShouldShowAdInLocation("Map"));
	session.DidShowAdInLocation("LevelQuit");
	// The distance depends on the place that asks, not on the one that showed the last advert:
	// after 89 seconds LevelQuit may show one again, while LevelComplete has to wait for the 90th.
	game.now += 89;
	EXPECT_FALSE(session.ShouldShowAdInLocation("LevelComplete"));
	EXPECT_TRUE(session.ShouldShowAdInLocation("LevelQuit"));
	game.now += 1;
	EXPECT_TRUE(session.ShouldShowAdInLocation("LevelComplete"));
	EXPECT_FALSE(session.ShouldShowAdInLocation("LevelFail"));
	// Owning this overrides a place that was allowed a moment ago.
	game.User().SetVGood("NoAds", 1, false);
	EXPECT_FALSE(session.ShouldShowAdInLocation("LevelComplete"));
}
