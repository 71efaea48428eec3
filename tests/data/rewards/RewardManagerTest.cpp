/*
 * Checks how rewards are read from XML, handed out once, drawn at random and bound to time. The
 * fixture feeds one XML reward into a level set named "Test" and asks for it back, so each lookup
 * runs through the same manager that the game data owns. Timed gifts are driven by the fixture's
 * settable clock and by the number of levels finished. A restart of the game shows what was saved.
 */
#include "data/rewards/RewardManager.h"

#include <gtest/gtest.h>

#include "support/GameFixture.h"

using Level::mainLevelSetName;

namespace {

RewardData Read(const char *xml)
{
	// The document dies on return, so the reward may not keep pointers into it.
	pugi::xml_document document;
	document.load_string(xml);
	return RewardData(document.document_element());
}

struct Rewards : testing::Test {
	GameFixture game;
	RewardManager &rewards = game.data->rewardManager();

	int Count(const char *key) { return game.data->GetInGameItem(key)->count(); }
	std::optional<RewardData> Resolve(const char *xml)
	{
		// The lookup below uses a fixed id, so the XML passed in must carry id='test1' to be
		// found.
		rewards.SetLevelRewards("Test", {Read(xml)});
		return rewards.GetLevelReward("test1");
	}
};

}

TEST_F(Rewards, AreGivenOnce)
{
	const auto chest =
		Resolve("<r id='test1'><hardCoin>5</hardCoin><softCoin>250</softCoin><vGoods>Bomb,1</vGoods></r>");
	ASSERT_TRUE(chest);
	// The stock is counted first, so the test does not depend on what a new player owns.
	const int bombs = Count("Bomb");
	EXPECT_TRUE(rewards.CollectReward(*chest, "MapChest"));
	EXPECT_FALSE(rewards.CollectReward(*chest, "MapChest"));
	// Five, not ten: the refused second collection added nothing.
	EXPECT_EQ(game.User().hardCoin(), chest->hardCoin);
	EXPECT_EQ(Count("Bomb"), bombs + 1);
	game.Restart();
	EXPECT_TRUE(game.data->rewardManager().IsRewardCollected("test1"));
	EXPECT_EQ(game.User().softCoin(), chest->softCoin);
}

TEST_F(Rewards, RandomGoodIsOneThatThePlayerCanUse)
{
	const char *anyBooster = "<r id='test1'><vGoods random='true'>AllBoosters,2</vGoods></r>";
	EXPECT_FALSE(Resolve(anyBooster));
	game.data->BoosterUnlocked(BoosterType::Shield, false);
	// With one booster unlocked the draw has a single outcome, so "AllBoosters,2" must become two
	// Shields.
	EXPECT_EQ(Resolve(anyBooster)->vGoods, (NameCounts{{"Shield", 2}}));
	// Full energy is no gift.
	EXPECT_FALSE(Resolve("<r id='test1'><vGoods random='true'>EnergyNew,1,Bomb,1</vGoods></r>"));
	// The unknown good drops out of the draw, and "True" with a capital counts as true as well.
	EXPECT_EQ(Resolve("<r id='test1'><vGoods random='True'>EnergyNew,5,Unknown,3</vGoods></r>")->vGoods,
		(NameCounts{{"EnergyNew", 5}}));
}

TEST_F(Rewards, OfSeveralListsTheLastCounts)
{
	// The goods come from the second list, since the empty ones after it do not wipe them, while
	// the random flag ends up false.
	const auto reward = Resolve("<r id='test1'><vGoods>Bomb,1</vGoods><vGoods random='true'>EnergyNew,5</vGoods>"
								"<vGoods/><vGoods random='false'></vGoods></r>");
	ASSERT_TRUE(reward);
	EXPECT_EQ(reward->vGoods, (NameCounts{{"EnergyNew", 5}}));
	EXPECT_FALSE(rewards.FindRawLevelRewardData("test1")->isVGoodsRandom);
	rewards.RemoveLevelRewards("Test");
	EXPECT_FALSE(rewards.GetLevelReward("test1"));
}

TEST(RewardId, TakesItsNumberApart)
{
	struct Case {
		const char *id, *prefix;
		int parameter;
		bool isValid;
	};
	// An id without digits is valid with number 0, and digits alone are valid with an empty
	// prefix. "c5" and the empty id are refused and give an empty prefix and 0.
	for(const Case &c : {Case{"chest12", "chest", 12, true}, {"facebook_connect", "facebook_connect", 0, true},
			{"25", "", 25, true}, {"c5", "", 0, false}, {"", "", 0, false}}) {
		const auto parts = RewardManager::GetRewardPrefixAndParamater(c.id);
		EXPECT_EQ(parts.prefix, c.prefix);
		EXPECT_EQ(parts.parameter, c.parameter);
		EXPECT_EQ(parts.isValid, c.isValid) << c.id;
	}
}

TEST_F(Rewards, GiftOfTheMapMustBeReachedInTime)
{
	// It lies on level 15, shows when level 11 is won, and waits a day.
	const std::string gift = "gift_Casual_15";
	const auto update = [&](int finished) {
		rewards.UpdateTimedLevelRewards(mainLevelSetName, LevelMode::Casual, finished, finished + 1, 30);
		const TimedRewardStatusData *record = rewards.GetTimedRewardStatus(gift);
		return record ? std::string(NameOf(record->status)) : "none";
	};
	EXPECT_EQ(update(10), "none");
	EXPECT_EQ(update(11), "NotSetted");
	rewards.ChangeTimedRewardStatus(gift, TimedRewardStatus::Running, game.now, true);
	game.now += 86400;
	// Exactly 86400 seconds after the start the gift is still in time; the next test goes one
	// second further.
	EXPECT_EQ(update(13), "Running");
	EXPECT_EQ(update(14), "Unlocked");
	game.now += 86400;
	// Once unlocked, the gift outlasts another day. It expires when level 15 itself is won without
	// collecting it.
	EXPECT_EQ(update(14), "Unlocked");
	EXPECT_EQ(update(15), "Expired");
	EXPECT_FALSE(rewards.IsTimedRewardAvailableForCollect(gift));
}

TEST_F(Rewards, GiftExpiresOnTheWay)
{
	rewards.AddTimedRewardStatus("gift_Casual_15", TimedRewardStatus::Running, game.now, false);
	rewards.AddTimedRewardStatus("gone", TimedRewardStatus::Running, game.now, false);
	game.now += 86401;
	// Nothing is called after the clock moves, so reading the list must itself expire what is too
	// old. One of the two records is dropped.
	ASSERT_EQ(rewards.timedRewardsStatus().size(), 1u);
	EXPECT_EQ(rewards.timedRewardsStatus()[0].status, TimedRewardStatus::Expired);
	rewards.RemoveTimedLevelRewards(mainLevelSetName);
	EXPECT_FALSE(rewards.GetTimedLevelReward("gift_Casual_15"));
}
