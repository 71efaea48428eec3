/*
 * Runs a new game in a GameFixture to check what a first player finds, then wins a level and reads
 * level, stars and coins back after a restart.
 */
#include "data/DataManager.h"

#include <gtest/gtest.h>

#include "support/GameFixture.h"

using Level::mainLevelSetName;

TEST(DataManager, NewPlayerFindsTheGameReady)
{
	GameFixture game;
	DataManager &data = *game.data;
	EXPECT_GE(data.GetTotalLevelCount(mainLevelSetName), 30);
	EXPECT_EQ(data.settingsVersion(), 78);
	EXPECT_EQ(data.userData().energyItem()->count(), 5);
	EXPECT_TRUE(data.isSoundEnabled());
	// Levels are counted from 1, so 0 yields null instead of the first level.
	EXPECT_EQ(data.GetLevelData(mainLevelSetName, 0), nullptr);
	EXPECT_EQ(data.currentPlayerId(), "guest");
}

TEST(DataManager, KeepsAWonLevelAndItsCoinsInOneSave)
{
	GameFixture game;
	game.data->LevelComplete(mainLevelSetName, LevelMode::Casual, 1, 9000, 3, 75);
	game.Restart();
	EXPECT_EQ(game.User().LastFinishedLevel(mainLevelSetName, LevelMode::Casual), 1);
	EXPECT_EQ(game.data->GetLevelStarCount(mainLevelSetName, LevelMode::Casual), 3);
	EXPECT_EQ(game.User().softCoin(), 75);
}
