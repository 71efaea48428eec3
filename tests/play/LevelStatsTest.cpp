/*
 * These tests feed a statistics object with events and direct calls, as a running level would, and
 * check its counts, times and what it sends. Some facts reach it through global events and others
 * through its own methods, so both have to come in the order of a real game. A recorder stands in
 * for the analytics service and adds up the values by name.
 */
#include "play/LevelStats.h"

#include <gtest/gtest.h>

#include "core/EventManager.h"
#include "services/AnalyticsManager.h"
#include "support/GameFixture.h"

namespace {

class LevelStatsTest : public testing::Test {
protected:
	LevelStatsTest()
	{
		AnalyticsManager::Init([this](auto, const std::vector<std::string> &texts, std::optional<float> value) {
			sent[texts[0]] += int(value.value_or(0.f));
		});
	}
	// The recorder refers to this object, so it is replaced before the object is gone.
	~LevelStatsTest() override { AnalyticsManager::Init(); }

	static void Start(int stage) { EventManager::StageStart("Main", LevelMode::Casual, 1, stage); }
	static void Fail(int stage) { EventManager::StageFailed("Main", LevelMode::Casual, 1, stage); }

	GameFixture game;
	LevelStats stats{2};
	std::map<std::string, int> sent;
};

TEST_F(LevelStatsTest, AFailedStageIsForgottenButNotItsHits)
{
	Start(0);
	stats.ShapeSliced(0, 1);
	stats.ShapeSliced(0, 2);
	stats.BonusUsed(0, BonusType::Bomb);
	EventManager::PlayerCollided();
	EXPECT_EQ(stats.Stage(0).slashes, 2);
	// Two slashes that made one and two slices give three.
	EXPECT_EQ(stats.Stage(0).slices, 3);
	EXPECT_EQ(stats.Stage(0).bonusesUsed.Total(), 1);

	Fail(0);
	EXPECT_EQ(stats.Stage(0).slashes, 0);
	EXPECT_EQ(stats.Stage(0).bonusesUsed.Total(), 0);
	EXPECT_EQ(stats.Stage(0).hits, 1);
	// The last shield took that one.
	EventManager::ShieldCountChanged(1);
	EventManager::PlayerCollided();
	EXPECT_EQ(stats.Stage(0).hits, 1);

	EventManager::LevelRestarted("Main", LevelMode::Casual, 1);
	EXPECT_EQ(stats.Stage(0).hits, 0);
}

TEST_F(LevelStatsTest, TellsAnalyticsEverythingOnce)
{
	Start(0);
	stats.ShapeSliced(0, 2);
	stats.CollidedWithObject("FastStar");
	Fail(0);
	Start(0);
	stats.ShapeSliced(0, 1);
	Fail(0);
	stats.SendStatistics();
	stats.SendStatistics();
	// Two failed tries add up: one slash each, and two slices plus one. Sending twice must not
	// double the sums.
	const std::map<std::string, int> expected{
		{"Gameplay:SlashCount", 2}, {"Gameplay:SliceCount", 3}, {"Gameplay:Collide:FastStar", 1}};
	EXPECT_EQ(sent, expected);
}

TEST_F(LevelStatsTest, TimesTheLevelUntilItIsWon)
{
	const auto level = [](auto raise) { raise("Main", LevelMode::Casual, 1); };
	level([](auto... a) { EventManager::LevelStart(a...); });
	Start(0);
	stats.Update(2.f);
	Fail(0);
	stats.Update(5.f);
	Start(0);
	stats.Update(1.f);
	EXPECT_EQ(stats.stagePlayTime(), 1.f);
	// The failed try of 2 seconds and the running one of 1 make 3. The 5 seconds between failure
	// and new start do not count.
	EXPECT_EQ(stats.levelCompleteTime(), 3.f);
	level([](auto... a) { EventManager::LevelComplete(a...); });
	level([](auto... a) { EventManager::LevelStart(a...); });
	EXPECT_EQ(stats.levelCompleteTime(), 0.f);
}

}
