/*
 * Plays levels by sending the events the game would send and moving the clock between them, then
 * reads the statistics that SessionManager keeps for the level and for the session. The order of
 * events matters: a level is announced, starts, is won or lost, and is quit at the end. Restarts
 * show which numbers are saved and that nothing is counted twice.
 */
#include "online/SessionManager.h"

#include <gmock/gmock.h>

#include "core/EventManager.h"
#include "data/UserLevelData.h"
#include "data/UserSessionData.h"
#include "support/GameFixture.h"

using Level::mainLevelSetName;
using testing::ElementsAre;

namespace {

struct Sessions : testing::Test {
	GameFixture game;
	std::optional<SessionManager> manager{std::in_place, *game.data};

	void Restart()
	{
		// The manager is built on the game's data, so it goes before that is restarted and is
		// built anew afterwards.
		manager.reset();
		game.Restart();
		manager.emplace(*game.data);
	}
	void Begin(int level = 7)
	{
		EventManager::LevelWillStart(mainLevelSetName, LevelMode::Casual, level);
		game.now += 5; // the loading screen
		EventManager::LevelStart(mainLevelSetName, LevelMode::Casual, level);
	}
	void Quit(ShowReason reason)
	{
		// The level is fixed, so this belongs to a Begin with its default.
		EventManager::LevelQuit(mainLevelSetName, LevelMode::Casual, 7, std::string(NameOf(reason)));
	}
	const UserLevelStatsData &Stats(int level = 7)
	{
		return game.User().levelData().GetLevelStats(mainLevelSetName, LevelMode::Casual, level);
	}
	const UserSessionStatsData &Session() { return *game.User().sessionData().GetLastSession(); }
};

}

TEST_F(Sessions, GoOnUntilTheyAreLongOver)
{
	const int timeOut = game.data->basicSettings()->sessionTimeOutTimeInSeconds;
	const std::string first = Session().id;
	// Exactly the time-out still belongs to the old session. One second more ends it, although
	// there was a restart in between: restarting doesn't renew the time.
	game.now += timeOut;
	Restart();
	EXPECT_EQ(Session().id, first);
	game.now += 1;
	Restart();
	EXPECT_NE(Session().id, first);

	const int limit = game.data->basicSettings()->maxSessionCountToKeep;
	for(int i = 0; i < limit + 5; ++i) {
		// Each round is one second too late for the session before it, so each makes a new one,
		// five more than may be kept.
		game.now += timeOut + 1;
		Restart();
	}
	EXPECT_LE(game.User().sessionData().GetTotalSessionCount(), limit);
}

TEST_F(Sessions, AWonLevel)
{
	Begin();
	game.now += 20;
	EventManager::VGoodUsed("Bomb", 1);
	game.now += 10;
	EventManager::GamePaused();
	game.now += 1000;
	EventManager::GameResumed();
	game.now += 30;
	EventManager::LevelComplete(mainLevelSetName, LevelMode::Casual, 7);
	game.now += 100; // the result is on the screen
	Quit(ShowReason::PlayerCompleteLevel);

	EXPECT_EQ(Stats().playCount, 1);
	EXPECT_EQ(Stats().completeCount, 1);
	// Leaving a level that is won is not a quit; leaving a lost one is, as the next test shows.
	EXPECT_EQ(Stats().quitCount, 0);
	// 20 + 10 seconds before the pause and 30 after it. Loading, the pause and the result screen
	// don't count.
	EXPECT_EQ(Stats().firstCompleteTime, 60);
	EXPECT_EQ(Stats().totalPlayTime, 60);
	EXPECT_EQ(Stats().totalPlayTimeBeforeVGoodUse, 20);
	EXPECT_EQ(Stats().totalPlayTimeBeforeFinishLevel, 60);
	EXPECT_EQ(Session().totalPlayTime, 60);
	EXPECT_EQ(Session().lastPlayedLevelStatus, PlayedLevelStatus::Completed);
	EXPECT_THAT(Session().completedLevels, ElementsAre("Casual_7"));

	const std::string id = Session().id;
	Restart();
	EXPECT_EQ(Stats().totalPlayTime, 60);
	// More than 1000 seconds have passed, so the restart may have opened a new session; the old
	// one is looked up by its id.
	EXPECT_EQ(game.User().sessionData().GetSessionStats(id)->totalPlayTime, 60);
}

TEST_F(Sessions, ALostLevelCountsItsTimeOnce)
{
	Begin();
	game.now += 40;
	EventManager::StageFailed(mainLevelSetName, LevelMode::Casual, 7, 0);
	EventManager::LevelFailed(mainLevelSetName, LevelMode::Casual, 7);
	game.now += 500;
	Quit(ShowReason::PlayerFailedLevel);
	EXPECT_EQ(Stats().totalFailCount, 1);
	EXPECT_EQ(Stats().totalDamageCount, 1);
	EXPECT_EQ(Stats().quitCount, 1);
	// The 40 seconds are booked when the level is lost. The quit 500 seconds later must add
	// neither them nor the wait.
	EXPECT_EQ(Stats().totalPlayTime, 40);
	EXPECT_EQ(Session().totalPlayTime, 40);
	EXPECT_EQ(Session().totalFailCount, 1);
}

TEST_F(Sessions, ALevelLeftBeforeItsFirstStageTookNoTime)
{
	EventManager::LevelWillStart(mainLevelSetName, LevelMode::Casual, 7);
	// The level was announced but never started, so these seconds are not play time.
	game.now += 3;
	Quit(ShowReason::PlayerQuitLevel);
	EXPECT_EQ(Stats().quitCount, 1);
	EXPECT_EQ(Stats().totalPlayTime, 0);
}

TEST_F(Sessions, ALevelInWhichTheProgramEndedWasQuit)
{
	Begin();
	Restart();
	EXPECT_EQ(Stats().quitCount, 1);
	EXPECT_EQ(Session().lastPlayedLevelStatus, PlayedLevelStatus::Quited);
	Restart();
	// The first restart changed the status from started to quit, so the second finds nothing left
	// to count.
	EXPECT_EQ(Stats().quitCount, 1);
	// A number too large, a negative one, an unknown level set and no number at all: none names a
	// level to book the quit on, so the entry stays as it was.
	for(const char *level : {"Casual_2000000000", "Casual_-1", "Nowhere_Casual_1", "Casual"}) {
		game.User().sessionData().SetLastPlayedLevelStatus(Session().id, level, PlayedLevelStatus::Started, true);
		Restart();
		EXPECT_EQ(Session().lastPlayedLevelStatus, PlayedLevelStatus::Started) << level;
	}
}

TEST_F(Sessions, GoodsBoughtAndUsed)
{
	EventManager::VGoodPurchased("Bomb", 3, CoinType::Soft);
	// A purchase of nothing leaves the count at 3.
	EventManager::VGoodPurchased("Bomb", 0, CoinType::Soft);
	Begin();
	EventManager::StageFailed(mainLevelSetName, LevelMode::Casual, 7, 0);
	EventManager::VGoodPurchased("SaveMe", 1, CoinType::Hard);
	EventManager::StageFailed(mainLevelSetName, LevelMode::Casual, 7, 0);
	EventManager::VGoodPurchased("SaveMe", 1, CoinType::Hard);
	EXPECT_EQ(Session().softPurchasedVGoods, (NameCounts{{"Bomb", 3}}));
	EXPECT_EQ(Session().hardPurchasedVGoods, (NameCounts{{"SaveMe", 2}}));
	EXPECT_EQ(Stats().hardPurchasedVGoods, (NameCounts{{"SaveMe", 2}}));
	// The bombs were bought before the level began, so they belong to the session alone.
	EXPECT_TRUE(Stats().softPurchasedVGoods.IsEmpty());
	// The first purchase with hard coins fixes this number; the second, after two losses, leaves
	// it at 1.
	EXPECT_EQ(Stats().damageCountBeforeHardCoinPurchase, 1);
}

TEST_F(Sessions, TheBackEndAdvisesOnLevelsThatAreNotWonYet)
{
	const auto loseLevels = [&](int level) {
		// Six losses are what the back end needs for a reminder.
		for(int lost = 0; lost < 6; ++lost) {
			Begin(level);
			EventManager::LevelFailed(mainLevelSetName, LevelMode::Casual, level);
		}
		return manager->GetLevelAdjustments().powerUpToRemind;
	};
	game.data->SetLastFinishedLevel(mainLevelSetName, LevelMode::Casual, 6, false);
	// Level 3 lies below the last finished one, 6, so six losses there bring no advice. Level 7 is
	// still to be won.
	EXPECT_EQ(loseLevels(3), "");
	EXPECT_EQ(loseLevels(7), "Bomb");
}
