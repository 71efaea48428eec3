/*
 * Checks the saved progress of the NP game without a scene: wins, losses and streaks, the quests
 * that follow from them, and the leaderboard of other players. Everything is kept in the
 * preferences, so a test shows that something was saved by loading it a second time and comparing.
 * Time comes from a clock that the fixture controls, which lets hours pass in an instant.
 */
#include <algorithm>
#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/base/FileWriter.h"
#include "engine/base/Preferences.h"
#include "engine/base/Random.h"
#include "ninjaplus/LeaderboardDataNP.h"
#include "ninjaplus/QuestDataManagerNP.h"
#include "ninjaplus/UserDataNP.h"
#include "support/TempFolder.h"

namespace {

using Powers = std::vector<StreakPower>;

// The folder is a member and exists before the constructor body reloads the preferences. The two
// counters are static and would otherwise keep their values from the test before.
class ProgressNP : public testing::Test {
protected:
	ProgressNP()
	{
		Preferences::Reload();
		UserDataNP::trophyWinsToAnimate = UserDataNP::numFailsInLastCompletedLevel = 0;
		Clock::SetGmtSource([this] { return now; });
		Random::Seed(1);
	}
	// The clock source reads a member of this object, so it has to go before the object does.
	~ProgressNP() override { Clock::SetGmtSource(nullptr); }

	static void Win(int levels)
	{
		for(int i = 0; i < levels; ++i)
			UserDataNP::RecordLevelComplete();
	}
	static std::vector<int> Targets(const std::vector<QuestDataItemNP> &quests, QuestItemType type)
	{
		std::vector<int> targets;
		for(const QuestDataItemNP &quest : quests)
			if(quest.questItemType == type)
				targets.push_back(quest.target);
		return targets;
	}

	TempFolder folder;
	// In seconds. Tests change it to let time pass or to set the clock back.
	int64_t now = 1700000000;
};

}

TEST_F(ProgressNP, AWinIsSavedAsAWholeAndALossEndsTheStreakAlone)
{
	UserDataNP::RecordLevelFail();
	UserDataNP::RecordLevelFail();
	EXPECT_EQ(UserDataNP::GetActiveStreakPowers(), Powers());
	Win(1);
	// The win moves the fails of the level into this value and clears the running count, so the
	// next win without a fail shows 0.
	EXPECT_EQ(UserDataNP::numFailsInLastCompletedLevel, 2);
	Win(1);
	EXPECT_EQ(UserDataNP::numFailsInLastCompletedLevel, 0);
	EXPECT_EQ(UserDataNP::GetActiveStreakPowers(),
		Powers({StreakPower::PlusOneAfterEachShape, StreakPower::TwoXOnFirstSlash}));
	EXPECT_FALSE(UserDataNP::DoesUserHaveStreakPower(StreakPower::ImmuneForTenSeconds));
	Win(3);
	// Five wins give no more than the three powers.
	EXPECT_EQ(UserDataNP::GetActiveStreakPowers().size(), 3u);

	// The game ends without another word.
	FileWriter::Finish();
	// Finishing the writer first puts waiting writes on disk; the reload then drops what is in
	// memory, so the values below come from the file.
	Preferences::Reload();
	EXPECT_EQ(UserDataNP::GetLastCompletedLevel(), 5);
	EXPECT_EQ(UserDataNP::GetCurrentStreak(), 5);
	EXPECT_EQ(UserDataNP::GetNumTrophies(), 5);
	EXPECT_EQ(UserDataNP::GetNumFailsInCurrentLevel(), 0);

	UserDataNP::RecordLevelFail();
	EXPECT_EQ(UserDataNP::GetCurrentStreak(), 0);
	EXPECT_EQ(UserDataNP::GetNumTrophies(), 5);
	EXPECT_EQ(UserDataNP::GetLastCompletedLevel(), 5);
}

TEST_F(ProgressNP, QuestsFollowEachOther)
{
	QuestDataManagerNP quests;
	quests.Init();
	EXPECT_EQ(quests.GetNumberOfCollectableQuests(), 0);
	Win(12);
	EXPECT_EQ(quests.GetNumberOfCollectableQuests(), 1);

	// Takes the first quest of the type. A collected quest is replaced at once, which keeps the
	// list at three.
	const auto collect = [&](QuestItemType type) {
		const auto &items = quests.questData().questItems;
		const auto item =
			std::ranges::find(items, type, [](const QuestDataItemNP &quest) { return quest.questItemType; });
		ASSERT_NE(item, items.end());
		quests.ItemCollected(*item);
		EXPECT_EQ(items.size(), 3u);
	};
	const auto levels = [&] { return Targets(quests.questData().questItems, QuestItemType::FinishLevel); };
	const auto trophies = [&] { return Targets(quests.questData().questItems, QuestItemType::ReachTrophies); };

	collect(QuestItemType::FinishLevel);
	EXPECT_EQ(levels(), std::vector({5, 10}));
	EXPECT_EQ(trophies(), std::vector({10}));
	EXPECT_EQ(UserDataNP::GetNumTrophies(), 12 + 5);
	// What was reached long ago can be collected at once.
	EXPECT_EQ(quests.GetNumberOfCollectableQuests(), 3);
	collect(QuestItemType::FinishLevel);
	EXPECT_EQ(levels(), std::vector({10, 15}));

	// Each goal lies above what the one before it pays, or trophies would never end.
	for(const int next : {35, 80, 120, 160}) {
		collect(QuestItemType::ReachTrophies);
		EXPECT_EQ(trophies(), std::vector({next}));
	}

	// A second manager loads what the first one saved, including the highest trophy goal handed
	// out so far.
	QuestDataManagerNP later;
	later.Init();
	EXPECT_EQ(later.questData().questItems, quests.questData().questItems);
	EXPECT_EQ(later.questData().highestAddedReachTrophiesQuest, 160);
}

TEST_F(ProgressNP, DamagedRecordsStartAnew)
{
	// Broken JSON, a list in place of an object, text in place of a number, and a number in place
	// of a list. Both records get each of them and must fall back to fresh data.
	for(const char *damaged : {"{", "[]", "{\"questItems\":[{\"target\":\"x\"}]}", "{\"players\":3}"}) {
		Preferences::Set(UserDataNP::questDataKey, damaged);
		Preferences::Set(UserDataNP::leaderBoardDataKey, damaged);
		QuestDataManagerNP quests;
		quests.Init();
		EXPECT_EQ(quests.questData().questItems, QuestDataNP::CreateNew().questItems) << damaged;
		EXPECT_EQ(LeaderboardDataNP::LoadOrCreateNew().players.size(), 49u) << damaged;
	}
}

TEST_F(ProgressNP, OthersWinTrophiesWhileThePlayerIsAway)
{
	LeaderboardDataNP board = LeaderboardDataNP::LoadOrCreateNew();
	// Lets the time pass twice and measures only the second stretch, from a board that is up to
	// date. Returns the largest gain of anyone below the first rank.
	const auto grow = [&](int64_t seconds) {
		now += seconds;
		board.UpdatePlayerData(30);
		const LeaderboardDataNP before = board;
		now += seconds;
		board.UpdatePlayerData(30);
		int most = 0;
		for(const LeaderboardPlayer &player : board.players) {
			// Found by name, because ranks and places can change with the trophies.
			const auto old = std::ranges::find(before.players, player.userName, &LeaderboardPlayer::userName);
			EXPECT_GE(player.trophies, old->trophies);
			if(player.rank > 1)
				most = std::max(most, player.trophies - old->trophies);
		}
		return most;
	};
	EXPECT_EQ(grow(30), 0);
	const int afterMinutes = grow(300);
	EXPECT_GT(afterMinutes, 0);
	EXPECT_LT(afterMinutes, 4);
	const int afterAnHour = grow(3600);
	EXPECT_GT(afterAnHour, 4);
	EXPECT_LT(afterAnHour, 18);
	EXPECT_EQ(LeaderboardDataNP::LoadOrCreateNew().players, board.players);

	// A clock that was set back holds nobody up for long.
	now -= 100000;
	// This update has to take the earlier time as its new start. If the board waited for the old
	// time to return, nobody would win anything for more than a day.
	board.UpdatePlayerData(30);
	EXPECT_GT(grow(300), 0);
}

TEST_F(ProgressNP, ThePlayerStandsBeforeThoseWithAsManyTrophies)
{
	const LeaderboardDataNP board = LeaderboardDataNP::LoadOrCreateNew();
	const auto ranked = board.RankWithUser("You", 45);
	ASSERT_EQ(ranked.size(), 50u);
	const auto user = std::ranges::find(ranked, true, &LeaderboardPlayer::isUser);
	EXPECT_EQ(user->rank, int(user - ranked.begin()) + 1);
	// Only those with strictly more than 45 trophies stand before the player, so he leads everyone
	// who also has 45.
	EXPECT_EQ(user->rank,
		1 + std::ranges::count_if(board.players, [](const LeaderboardPlayer &player) { return player.trophies > 45; }));
	EXPECT_TRUE(std::ranges::is_sorted(ranked, std::ranges::greater(), &LeaderboardPlayer::trophies));
}
