// One player earns, buys with his last coins, learns and opens things in both modes. Whatever he did last, he must find
// it after a restart of the game.

#include <gtest/gtest.h>

#include "data/UserDailyChallengeData.h"
#include "data/rewards/DailyChallengeManager.h"
#include "data/rewards/RewardManager.h"
#include "support/GameFixture.h"

using Level::mainLevelSetName;
using enum LevelMode;

namespace {

// All that the game knows of a player, by name.
using Portrait = std::map<std::string, std::string>;

// Gathers its values through the getters of the running game and not from the files, so a portrait
// painted after a restart shows what the game has read back. A value without a note here escapes
// the whole test: anything new that must outlive a restart needs its line, and a step that changes
// it.
Portrait Paint(DataManager &data)
{
	Portrait portrait;
	// Prints each value and puts a space behind it, so a good with count 5 becomes "5 ". A second
	// note under the same name would overwrite the first, which is why several kinds of entry
	// carry a prefix such as "good " or "learned ".
	const auto note = [&](const std::string &name, const auto &...values) {
		portrait[name] = ((testing::PrintToString(values) + ' ') + ...);
	};
	UserData &user = data.userData();
	note("coins", user.hardCoin(), user.softCoin(), user.collectedEnergyCount(), user.didSpendMoney());
	for(const auto &[key, item] : user.inGameItems())
		note(key, item.count(), item.fillStartTime());
	for(const auto &[name, count] : user.vGoods())
		note("good " + name, count);
	note("opened", user.unlockedBoosters(), user.unlockedPreBoosters(), user.unlockedBonuses());
	for(const auto &type : EnumValues<BonusType>)
		note("used " + std::string(type.name), user.BonusUseCount(type.value));
	note("rewards", user.collectedRewards());
	for(const TimedRewardStatusData &gift : user.timedRewardsStatus())
		note(gift.id, gift.status, gift.startTime);
	for(const SpecialOfferData &offer : user.specialOffers())
		note(offer.id, offer.number, offer.status, offer.endTime, offer.hasSeen);
	// Goes through the tutorials of the game and not through a list of the player's, so one not
	// yet learned has its line too and the step "learn" turns that line from false to true.
	for(const TutorialData &tutorial : *data.tutorialsData())
		note("learned " + tutorial.name(), user.IsTutorialCompleted(tutorial.name()));
	note("help", user.saveMeLastPurchaseTime(), user.saveMeOfferDismissCountAfterLastUse(),
		user.outOfSwordOfferLastPurchaseTime(), user.outOfSwordOfferDismissCountAfterLastUse(), user.lastSeenNewsId());
	note("mode", user.currentLevelMode());
	const BackEndData notes = user.GetBackEndData();
	note("fails", notes.failsInCurrentCasualLevel, notes.failsInCurrentNinjaLevel, notes.failSinceLastBoosterReminder,
		notes.failsSinceLastBoosterUse);
	note("visits to the store", notes.numStoreOpens);
	// The fixed numbers below belong to the steps of the test: level 17 is the one he loses in, 10
	// the level of the chest he sees and opens, R2 the gate for which a friend sends a pass.
	// Change them together.
	for(const LevelMode mode : {Casual, Ninja}) {
		const std::string name(NameOf(mode));
		note(name, user.LastFinishedLevel(mainLevelSetName, mode), user.IsLevelSetUnlocked(mainLevelSetName, mode),
			user.FailCountBeforeFinishLevel(mainLevelSetName, mode, 17));
		note(name + " map", user.IsCurrentLevelJustUnlocked(mainLevelSetName, mode),
			user.LastUnlockedRoadblockId(mainLevelSetName, mode), user.LastSeenLevelCount(mainLevelSetName, mode),
			user.IsLastUnlockedChest(mainLevelSetName, mode, 10), user.IsLevelSetPlayed(mainLevelSetName, mode));
		note(name + " gates", user.UnlockedRoadblocks(mode), user.GetRoadblockFriendPasses(mode, "R2"));
		// Reaches past level 16, the last one that the steps win, so progress that turned up on a
		// level never won would change the portrait as well.
		for(int level = 1; level <= 20; ++level) {
			const LevelProgressData progress = user.LevelProgress(mainLevelSetName, mode, level);
			note(name + ' ' + std::to_string(level), progress.stars, progress.score);
		}
		// Completion is asked for the id that the manager holds at this moment, so the answer
		// after a restart depends on that id having come back too.
		note(name + " challenge", user.dailyChallengeData().HasCurrentDCPlayed(mode),
			user.dailyChallengeData().IsDailyChallengeCompleted(data.dailyChallengeManager().currentDCId(), mode));
	}
	return portrait;
}

// The lines that differ.
std::string Difference(const Portrait &before, const Portrait &after)
{
	std::string lines;
	// Looks up each name of the first portrait in the second. Since every text ends with a space,
	// the arrow needs none before it: a count of 5 that came back as 4 reads "5 -> 4", and a line
	// that is gone reads "nothing".
	for(const auto &[name, text] : before)
		if(const auto it = after.find(name); it == after.end() || it->second != text)
			lines += name + ": " + text + "-> " + (it == after.end() ? "nothing" : it->second) + '\n';
	return lines;
}

}

TEST(Restart, ThePlayerFindsEverythingAsHeLeftIt)
{
	GameFixture game;
	game.backEnd->Init();
	game.Pass(1);
	// These four ask the fixture anew at each call. The steps run between restarts, so a reference
	// kept from the beginning would belong to a game that has ended.
	const auto data = [&]() -> DataManager & { return *game.data; };
	const auto user = [&]() -> UserData & { return game.User(); };
	const auto gifts = [&]() -> RewardManager & { return game.data->rewardManager(); };
	const auto challenge = [&]() -> DailyChallengeManager & { return game.data->dailyChallengeManager(); };
	// With exactly the coins that it takes.
	const auto buy = [&](int price, const std::function<void()> &request) {
		// Coins and price are equal, so a rest of 0 shows that the price was taken in full: 12 -
		// 12 = 0. The rest is counted only after the game has been given time to pass.
		data().SetHardCoin(price, false);
		request();
		game.Pass(1);
		EXPECT_EQ(user().hardCoin(), 0);
	};
	// Goes in as the last callback of the purchases; a refusal thus fails the test with its
	// reason, and not only through the coins that are left.
	const auto refused = [](const BEResponse &) { ADD_FAILURE() << "the player can pay"; };
	const std::string gift = "gift_Casual_15";

	// The name labels the failures of a step. What it does may go through any part of the game, as
	// long as the portrait shows a change afterwards.
	struct Step {
		const char *name;
		std::function<void()> take;
	};
	// The order counts, for each step goes on from what the earlier ones left. "win better" raises
	// level 1 from 900 points and 2 stars to 1100 and 3, and the gift is seen, started, reached
	// and taken in this order. A step moved elsewhere may change nothing and fail for that.
	const Step steps[] = {
		{"win", [&] { data().LevelComplete(mainLevelSetName, Casual, 1, 900, 2, 50); }},
		{"win better", [&] { data().LevelComplete(mainLevelSetName, Casual, 1, 1100, 3, 25); }},
		{"win many",
			[&] {
				// Leaves 16 as the last level won, so that the next step can lose in level 17,
				// whose fails the portrait notes.
				for(int level = 2; level <= 16; ++level)
					data().LevelComplete(mainLevelSetName, Casual, level, 1000, 3, 75);
			}},
		{"win as a ninja", [&] { data().LevelComplete(mainLevelSetName, Ninja, 1, 700, 1, 25); }},
		{"lose",
			[&] {
				data().LevelFail(mainLevelSetName, Casual, 17);
				data().GetLevelFailEnergyFromUser(mainLevelSetName, 17);
			}},
		{"see the new level", [&] { data().ClearCurrentLevelJustUnlockFlag(mainLevelSetName, Casual); }},
		{"see the gate open", [&] { user().SetLastUnlockedRoadblock(mainLevelSetName, Casual, "", true); }},
		{"see a chest", [&] { user().SetLastUnlockedChest(mainLevelSetName, Casual, 10, true); }},
		{"see all levels", [&] { user().SetLastSeenLevelCount(mainLevelSetName, Ninja, 40, true); }},
		{"change the mode", [&] { user().SetCurrentLevelMode(Ninja); }},
		{"reach a bonus", [&] { data().BonusUnlocked(BonusType::Ice, true); }},
		{"reach a booster", [&] { data().BoosterUnlocked(BoosterType::Shield, true); }},
		{"use a bonus",
			[&] {
				// Both calls make one step: the portrait is painted after the second, and the
				// count of uses must come back from the restart.
				user().BonusUsed(BonusType::Ice);
				user().SetStatisticsData(true);
			}},
		{"learn", [&] { user().TutorialCompleted(data().tutorialsData()->back().name(), true); }},
		{"open a chest", [&] { gifts().CollectReward(*gifts().GetLevelReward("chest_Casual_10"), "MapChest"); }},
		{"see a gift", [&] { gifts().AddTimedRewardStatus(gift, TimedRewardStatus::NotSetted, 0, true); }},
		{"start a gift", [&] { gifts().ChangeTimedRewardStatus(gift, TimedRewardStatus::Running, game.now, true); }},
		{"reach a gift", [&] { gifts().ChangeTimedRewardStatus(gift, TimedRewardStatus::Unlocked, true); }},
		{"take a gift", [&] { gifts().CollectReward(*gifts().GetTimedLevelReward(gift), "MapGift"); }},
		{"get a pass", [&] { data().RoadblockPassReceivedFromFriend("C_R2", "a"); }},
		{"buy a booster",
			[&] { buy(12, [&] { game.backEnd->BuyBoosterWithHardCoins("Bomb", 5, 12, nullptr, refused); }); }},
		{"buy a ninja's gate",
			[&] {
				// The first letter of the id tells the mode: N_R1 is gate R1 of the ninja. The
				// gate R2 of the casual mode must stay shut, as the one pass from friend "a" is
				// not enough to open it.
				buy(9, [&] { game.backEnd->BuyRoadBlockPassWithHardCoins("N_R1", 9, nullptr, refused); });
				EXPECT_TRUE(user().IsRoadblockUnlocked(Ninja, "R1"));
				EXPECT_FALSE(user().IsRoadblockUnlocked(Casual, "R2"));
			}},
		{"buy a save-me", [&] { buy(9, [&] { game.backEnd->BuySaveMeWithHardCoins(9, nullptr, refused); }); }},
		{"buy swords", [&] { buy(9, [&] { game.backEnd->BuySaveMeSwordWithHardCoins(9, nullptr, refused); }); }},
		{"use the swords", [&] { game.backEnd->SaveMeSwordUsed(), game.Pass(1); }},
		{"buy slashes", [&] { buy(5, [&] { game.backEnd->BuyExtraSlashWithHardCoins(5, nullptr, refused); }); }},
		{"buy soft coins",
			[&] { buy(10, [&] { game.backEnd->BuySoftCoinsWithHardCoins(10, 1000, "Pack1", nullptr, refused); }); }},
		{"lose often",
			[&] {
				// Changes a copy and hands it back as a whole. The four numbers differ, so two
				// fields mixed up in the file would show as a difference.
				BackEndData notes = user().GetBackEndData();
				notes.failsInCurrentCasualLevel = 1;
				notes.failsInCurrentNinjaLevel = 2;
				notes.failSinceLastBoosterReminder = 3;
				notes.failsSinceLastBoosterUse = 4;
				user().SetBackEndData(notes, true);
			}},
		{"look at the store", [&] { game.backEnd->StoreOpened("Map"); }},
		{"refuse help", [&] { user().SetOutOfSwordOfferDismissCountAfterLastUse(1, true); }},
		{"play the challenge", [&] { challenge().CurrentPartStarted(Ninja); }},
		{"win the challenge", [&] { challenge().DailyChallengeCompleted(Ninja); }},
	};
	for(const Step &step : steps) {
		SCOPED_TRACE(step.name);
		const Portrait before = Paint(data());
		step.take();
		game.Pass(1);
		const Portrait left = Paint(data());
		// A step that leaves no trace in the portrait would pass the comparison after the restart
		// without proving anything.
		EXPECT_NE(left, before);
		game.Restart();
		// Compared before the back end is started again, so that nothing it does can fill in or
		// hide what the files failed to bring back.
		EXPECT_EQ(Difference(left, Paint(data())), "");
		// Gives the next step the same footing as the first: a back end that is running and has
		// had its time.
		game.backEnd->Init();
		game.Pass(1);
	}
}
