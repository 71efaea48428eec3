/*
 * Checks what the map decides to show on arrival: which level, whether a roadblock stands in its
 * place, which chest or gift opens, and whether a popup follows. The tests win levels through the
 * game data, let Make build a plan from that state, and compare its fields. Where a thing has to
 * come once, the data is changed between two plans.
 */
#include "map/MapPlan.h"

#include <gtest/gtest.h>

#include "data/rewards/RewardManager.h"
#include "support/GameFixture.h"

using Level::mainLevelSetName;

namespace {

struct Plans : testing::Test {
	GameFixture game;

	// Starts after the last finished Casual level, so calls add up: after Finish(10, 3),
	// Finish(11, 3) wins level 11 alone.
	void Finish(int level, int stars)
	{
		for(int next = game.User().LastFinishedLevel(mainLevelSetName, LevelMode::Casual) + 1; next <= level; ++next)
			game.data->LevelComplete(mainLevelSetName, LevelMode::Casual, next, 1000, stars, 0);
	}
	MapPlan Make(int levelToShow, bool allowPopup = true)
	{
		return MapPlan::Make(*game.data, mainLevelSetName, LevelMode::Casual, levelToShow, allowPopup, 30);
	}
};

}

TEST_F(Plans, ANewLevelOpensWithItsPopup)
{
	Finish(8, 3);
	// Whatever was asked for, the new level is shown.
	const MapPlan plan = Make(3);
	EXPECT_EQ(plan.shownLevel, 9);
	EXPECT_TRUE(plan.isLevelNew && plan.endsWithPopup && !plan.isLevelBlocked);
	EXPECT_FALSE(Make(3, false).endsWithPopup);

	game.data->ClearCurrentLevelJustUnlockFlag(mainLevelSetName, LevelMode::Casual);
	const MapPlan later = Make(3);
	EXPECT_EQ(later.shownLevel, 3);
	EXPECT_FALSE(later.isLevelNew || later.endsWithPopup);
	// With nothing new, 0 stands for the current level 9, and 99 is cut to 30, the last argument
	// of Make.
	EXPECT_EQ(Make(0).shownLevel, 9);
	EXPECT_EQ(Make(99).shownLevel, 30);
}

TEST_F(Plans, AClosedRoadblockIsShownInPlaceOfTheLevelBehindIt)
{
	Finish(25, 1);
	const MapPlan closed = Make(26);
	EXPECT_TRUE(closed.isLevelBlocked && closed.endsWithPopup);
	EXPECT_FALSE(closed.isLevelNew);
	EXPECT_EQ(closed.shownRoadblock, "R1");
	EXPECT_EQ(closed.openedRoadblock, "");

	// The missing stars are won: the gate opens, and the level behind it with it.
	for(int level = 1; level <= 10; ++level)
		game.data->LevelComplete(mainLevelSetName, LevelMode::Casual, level, 1000, 3, 0);
	// Levels 1 to 10 rise from 1 to 3 stars, so 25 stars become 45.
	const MapPlan open = Make(10);
	EXPECT_EQ(open.openedRoadblock, "R1");
	EXPECT_EQ(open.shownLevel, 26);
	EXPECT_TRUE(open.isLevelNew && !open.isLevelBlocked);
}

TEST_F(Plans, ChestsAndGiftsComeOnce)
{
	Finish(10, 3);
	EXPECT_EQ(Make(0).openedChest, 10);
	EXPECT_FALSE(Make(0).endsWithPopup) << "the chest's reward is enough";
	game.User().SetLastUnlockedChest(mainLevelSetName, LevelMode::Casual, 10, true);
	EXPECT_EQ(Make(0).openedChest, 0);

	Finish(11, 3);
	EXPECT_EQ(Make(0).newGift, "gift_Casual_15");
	game.data->rewardManager().ChangeTimedRewardStatus("gift_Casual_15", TimedRewardStatus::Running, game.now, true);
	EXPECT_EQ(Make(0).newGift, "");
	Finish(14, 3);
	// Winning level 14 brings the player to level 15, where the gift waits.
	EXPECT_EQ(Make(0).openedGift, "gift_Casual_15");
}

TEST_F(Plans, TheLastLevelIsNeverNewAgain)
{
	Finish(30, 3);
	const MapPlan plan = Make(0);
	EXPECT_EQ(plan.shownLevel, 30);
	EXPECT_FALSE(plan.isLevelNew);
}
