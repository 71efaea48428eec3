/*
 * Takes the daily challenge through its parts, its reward, the change of day and a restart. Each
 * test starts at noon with a back end that has begun but not yet answered; the first short pass of
 * time makes the challenge ready. Time moves only as the tests move it, and the two modes keep
 * separate progress on the same challenge.
 */
#include "data/rewards/DailyChallengeManager.h"

#include <gtest/gtest.h>

#include "core/Utils.h"
#include "data/UserDailyChallengeData.h"
#include "data/UserDataIO.h"
#include "support/GameFixture.h"

namespace {

struct Daily : testing::Test {
	GameFixture game;
	// Bound to the manager of the first game, so it has to stand after the fixture. After a
	// restart the tests ask the game for its manager again.
	DailyChallengeManager &daily = game.data->dailyChallengeManager();

	void SetUp() override
	{
		// Noon of the player's own day.
		std::tm date = Utils::GetDateTime(game.now);
		date.tm_hour = 12;
		date.tm_min = date.tm_sec = 0;
		// From noon the tests can add hours and know on which side of midnight they are.
		game.now = Utils::GetTimeStampInSeconds(date);
		// Gives no coins, so that the reward of 150 is later all that the player has.
		game.data->LevelComplete("Main", LevelMode::Casual, 1, 1, 50, 0);
		game.backEnd->Init();
	}
};

using enum LevelMode;

}

TEST_F(Daily, IsPlayedPartByPartForOneReward)
{
	EXPECT_EQ(daily.GetStatus(Casual), DCStatus::NotReady);
	game.Pass(.1);
	ASSERT_EQ(daily.GetStatus(Casual), DCStatus::Active);
	ASSERT_EQ(daily.levelsInCurrentDC().size(), 3u);
	// Sets a reward with known numbers in place of the one that came with the challenge.
	game.User().dailyChallengeData().SetRewardDataInXML(
		"<reward><softCoin>150</softCoin><vGoods>Shield,2</vGoods></reward>", true);
	const int shields = game.data->GetInGameItem("Shield")->count();
	for(int part = 0; part < 3; ++part) {
		EXPECT_TRUE(daily.SetCurrentPart(part, Casual));
		const auto level = game.data->GetLevelData(
			DailyChallenge::generalSetName, daily.GetLevelNumber(daily.levelsInCurrentDC()[part]));
		EXPECT_EQ(level->dcPartId, part);
		daily.SetCurrentSwordCount(2, Casual);
		daily.CurrentPartCompleted(Casual);
	}
	// Three parts are numbered 0 to 2, so 3 is refused.
	EXPECT_FALSE(daily.SetCurrentPart(3, Casual));
	// The reward is safe before the player has seen it, and there is only one.
	const int coins = 150;
	EXPECT_EQ(game.User().softCoin(), coins);
	EXPECT_EQ(daily.uncollectedReward().softCoinCount, coins);
	daily.CollectReward();
	EXPECT_EQ(daily.uncollectedReward().softCoinCount, 0);
	// Completing the challenge once more must not pay again: coins stay at 150 and the shields at
	// two more than before.
	daily.DailyChallengeCompleted(Casual);
	EXPECT_EQ(game.User().softCoin(), coins);
	EXPECT_EQ(game.data->GetInGameItem("Shield")->count(), shields + 2);
	daily.ClearCurrentPartData(Casual);
	EXPECT_EQ(daily.GetStatus(Casual), DCStatus::Completed);
	EXPECT_EQ(daily.GetStatus(Ninja), DCStatus::Active);
	// The count was set to 2 in each part; clearing the part brings back the full 3.
	EXPECT_EQ(daily.GetCurrentSwordCount(Casual), 3);
}

TEST_F(Daily, EndsWithTheDay)
{
	game.Pass(.1);
	const int id = daily.currentDCId();
	// The last ten minutes are for attempts that have begun.
	game.now += 11 * 3600 + 55 * 60;
	// Noon plus 11:55 is 23:55, within the last ten minutes, and nothing has been started yet.
	EXPECT_EQ(daily.GetStatus(Casual), DCStatus::WaitingForNewLevels);
	daily.SetCurrentPart(1, Casual);
	daily.CurrentPartStarted(Casual);
	EXPECT_EQ(daily.GetStatus(Casual), DCStatus::Active);
	daily.CurrentPartCompleted(Casual);
	// Five minutes and one second lead from 23:55 past midnight.
	game.now += 301;
	EXPECT_EQ(daily.GetStatus(Casual), DCStatus::NotReady);
	game.Pass(.1);
	EXPECT_EQ(daily.currentDCId(), id + 1);
	EXPECT_EQ(daily.GetStatus(Casual), DCStatus::Active);
	EXPECT_FALSE(daily.HasCurrentDailyChallengePlayed(Casual)) << "it is new";
	// What was won, and the swords that broke, count for the old day alone.
	daily.SetCurrentSwordCount(1, Casual);
	// No part was started on the new day, so this completion is ignored, and the sword count of 1
	// reads as a full 3.
	daily.CurrentPartCompleted(Casual);
	EXPECT_EQ(daily.GetCurrentPartStatus(Casual), DCPartStatus::NotSetted);
	EXPECT_EQ(daily.GetCurrentSwordCount(Casual), 3);
}

TEST_F(Daily, SurvivesARestart)
{
	game.Pass(.1);
	const std::vector<int> levels = daily.levelsInCurrentDC();
	daily.CurrentPartStarted(Ninja);
	game.Restart();
	game.backEnd->Init();
	game.Pass(.1);
	EXPECT_EQ(game.data->dailyChallengeManager().levelsInCurrentDC(), levels);
	EXPECT_TRUE(game.data->dailyChallengeManager().HasCurrentDailyChallengePlayed(Ninja));
	EXPECT_FALSE(game.data->dailyChallengeManager().HasCurrentDailyChallengePlayed(Casual));
}

TEST_F(Daily, FollowsAnyOtherThatTheFileHolds)
{
	game.Stop();
	// The id is the largest int, so counting one up from it would overflow; the two others are the
	// ends of the 64-bit range. The game must still come to a positive id with levels.
	ASSERT_TRUE(UserDataIO::SaveFile("<DCs><cur><id>2147483647</id><exp>-9223372036854775808</exp>"
									 "<dcPrgVer>9223372036854775807</dcPrgVer></cur></DCs>",
		"UserDCData_guest"));
	game.Start();
	game.backEnd->Init();
	game.Pass(.1);
	EXPECT_GT(game.data->dailyChallengeManager().currentDCId(), 0);
	EXPECT_FALSE(game.data->dailyChallengeManager().levelsInCurrentDC().empty());
}
