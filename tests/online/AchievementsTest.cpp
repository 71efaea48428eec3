/*
 * Checks achievements in two layers. The first part hands made-up stages and levels to
 * AchievementData and looks at what it newly awards, mostly right at the limits. The second part
 * runs AchievementManager with a pretended game service, where calling Start again stands for a
 * new start of the program, and checks what is reported, saved and kept for each player.
 */
#include <gmock/gmock.h>

#include "core/EventManager.h"
#include "core/FileUtils.h"
#include "core/Keys.h"
#include "data/UserDataIO.h"
#include "engine/base/Files.h"
#include "online/AchievementManager.h"
#include "support/GameFixture.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;
using enum Achievement;

namespace {

// A stage that was played well, but not remarkably.
struct Feats : testing::Test {
	LevelStageData stage;
	// Refers to the stage above rather than holding a copy, so later changes to the stage count
	// for the feat too. The stage must therefore be declared first.
	StageFeat feat{.stage = stage,
		.remainingShape = .38f,
		.remainingSlashes = 2,
		.slashes = 4,
		.playTime = 20.f,
		.ironEdgesLeft = 1,
		.bonusesThrown = 2,
		.boostersUsed = 1,
		.bossAttacks = 1};
	AchievementData data;

	Feats() { stage.targetPercents = {.4f, 0.f}; }
	// Uses new data for each call, so nothing earned or counted earlier can affect the result.
	// Fail does the same for a lost stage.
	std::vector<Achievement> Complete()
	{
		AchievementData fresh;
		fresh.LevelStageCompleted(feat);
		return fresh.TakeNew();
	}
	std::vector<Achievement> Fail()
	{
		AchievementData fresh;
		fresh.LevelStageFailed(feat);
		return fresh.TakeNew();
	}
};

}

TEST_F(Feats, OnAStage)
{
	EXPECT_THAT(Complete(), IsEmpty());
	feat.slashes = 1;
	feat.playTime = 2.9f;
	EXPECT_THAT(Complete(), ElementsAre(SUPER_SLASH, ASSASSIN));
	feat.slashes = 4;
	// Exactly three seconds is already too slow, as the empty result below shows.
	feat.playTime = 3.f;

	feat.remainingShape = .3f;
	EXPECT_THAT(Complete(), IsEmpty());
	// The limit itself does not count: .3 earns nothing, .299 does.
	feat.remainingShape = .299f;
	EXPECT_THAT(Complete(), ElementsAre(OVER_SLASHER));
	feat.remainingShape = .38f;

	feat.ironEdgesLeft = 0;
	EXPECT_THAT(Complete(), IsEmpty());
	// Having no iron edges left is a deed only if the shape had some to begin with.
	stage.shape.ironEdgeSettings.resize(1);
	EXPECT_THAT(Complete(), ElementsAre(IRON_SLASHER));
	feat.ironEdgesLeft = 1;

	feat.bonusesThrown = 3;
	feat.activeBonus = BonusType::Buddha;
	EXPECT_THAT(Complete(), ElementsAre(TIME_BENDER, NEED_NO_TOYS));
	// The three thrown bonuses stay as they are; using one of them is enough to lose the award for
	// needing none.
	feat.bonusesUsed = 1;
	feat.activeBonus = BonusType::None;

	feat.remainingSlashes = 3;
	feat.levelMode = LevelMode::Ninja;
	EXPECT_THAT(Complete(), IsEmpty());
	// Three slashes left in ninja mode earn nothing until the stage has a slash count of its own,
	// here 8.
	stage.slashCount = 8;
	EXPECT_THAT(Complete(), ElementsAre(LEGEND));
}

TEST_F(Feats, ALossCanBeADeed)
{
	feat.remainingShape = .51f;
	EXPECT_THAT(Fail(), IsEmpty());
	// Here the limit counts: a loss with exactly half of the shape left is still a deed.
	feat.remainingShape = .5f;
	EXPECT_THAT(Fail(), ElementsAre(NAMELESS_HERO));
}

TEST_F(Feats, AgainstBosses)
{
	stage.gameMode = GameMode::Boss;
	stage.boss.hps = {60, -1};
	feat.playTime = 9.f;
	struct Case {
		// Holds what one win against this boss earns, and what ten wins earn on the same data. The
		// second list names an achievement once, even if each of the ten wins would merit it.
		BossType boss;
		int attacks;
		std::vector<Achievement> once, often;
	};
	for(const Case &c : {Case{BossType::Smoke, 1, {QUICK_DRAW}, {QUICK_DRAW, NIGHT_HUNTER}},
			Case{BossType::Time, 1, {}, {TIMELESS}}, Case{BossType::Time, 0, {TIME_STOPPER}, {TIME_STOPPER, TIMELESS}},
			Case{BossType::Iron, 1, {IRON_STRIKER}, {IRON_STRIKER, BLACKSMITH}}, Case{BossType::General, 1, {}, {}}}) {
		stage.boss.type = c.boss;
		feat.bossAttacks = c.attacks;
		EXPECT_EQ(Complete(), c.once);
		AchievementData fresh;
		for(int i = 0; i < 10; ++i)
			fresh.LevelStageCompleted(feat);
		EXPECT_EQ(fresh.TakeNew(), c.often);
	}
	// The loop has left the General in place, who earns nothing by himself, so the award comes
	// from using no boosters.
	feat.boostersUsed = 0;
	EXPECT_THAT(Complete(), ElementsAre(NEW_MASTER));
}

TEST_F(Feats, OverALevel)
{
	LevelData level;
	level.stages.resize(2);
	NameCounts hits{{"FastStar", 2}};
	// Works on the data of the fixture, so slashes add up over the calls: 9990 + 0 + 10 = 10000
	// for the first award and 25000 for the second.
	const auto complete = [&](int slashes) {
		data.LevelCompleted({.level = level, .slashes = slashes, .collidedObjects = hits});
		return data.TakeNew();
	};
	EXPECT_THAT(complete(9990), IsEmpty());
	level.stages[1].obstacles.resize(1);
	level.stages[1].obstacles[0].type = ObstacleType::FlatIron;
	// Touching the iron obstacle spoils the clean level. Hits on stars do not matter, and a level
	// without such an obstacle earns nothing either.
	hits["FlatIronObstacle"] = 1;
	EXPECT_THAT(complete(0), IsEmpty());
	hits = {{"FastStar", 2}};
	EXPECT_THAT(complete(10), ElementsAre(CLEAN_SLASHER, CRAZY_SLASHER));
	EXPECT_THAT(complete(15000), ElementsAre(PSYCHO_SLASHER));
}

TEST_F(Feats, StarsAndBonusesCountPerStage)
{
	data.StarDestroyedByBonus(StarType::Saw);
	data.ShieldBonusUsed();
	data.ShieldBonusUsed();
	// Clears the counts. Without it, the next shield would be the third and would earn
	// ARMORED_WARRIOR too early.
	data.StageStarted();
	data.StarDestroyedByBonus(StarType::Saw);
	data.ShieldBonusUsed();
	EXPECT_THAT(data.TakeNew(), IsEmpty());
	data.StarDestroyedByBonus(StarType::Doom);
	for(int i = 0; i < 3; ++i) {
		data.StarDestroyedByBonus(StarType::Ghost);
		data.StarDestroyedByBonus(StarType::Saw);
		data.ShieldBonusUsed();
	}
	EXPECT_THAT(data.TakeNew(), UnorderedElementsAre(BOMB_SQUAD, GHOST_HUNTER, SAW_KILLER, ARMORED_WARRIOR));
}

namespace {

struct Achievements : testing::Test {
	GameFixture game;
	std::string player = "Ann";
	bool isOnline = true;
	std::vector<Achievement> reported;

	Achievements() { Start(); }
	~Achievements() override
	{
		// The callbacks set in Start use this object, so they are replaced before it is gone. The
		// empty id leaves no player signed in for the next test.
		AchievementManager::Init({[] { return std::string(); }, nullptr, nullptr, nullptr});
	}
	// Waiting writes are finished first, so that the manager loads what the last run saved. The
	// callbacks read the members when they are called, which lets a test change the player or the
	// connection at any time.
	void Start()
	{
		GameFixture::FlushFiles();
		AchievementManager::Init({.playerId = [this] { return player; },
			.signIn =
				[this](auto answer) {
					player = "Ann";
					answer(true);
				},
			.report =
				[this](Achievement achievement, auto answer) {
					reported.push_back(achievement);
					answer(isOnline);
				},
			.showAchievements = [] {}});
	}
};

}

TEST_F(Achievements, AreReportedUntilConfirmedAndKeptForEachPlayer)
{
	isOnline = false;
	AchievementManager::ReportAchievement(NINJA);
	// A second report of the same achievement is not sent again, even though the first was not
	// confirmed.
	AchievementManager::ReportAchievement(NINJA);
	EXPECT_THAT(reported, ElementsAre(NINJA));
	// The program may end at any time now.
	Start();
	EXPECT_TRUE(AchievementManager::IsAchieved(NINJA));
	isOnline = true;
	AchievementManager::ShowAchievements();
	AchievementManager::ShowAchievements();
	// Sent once when earned, once more at the new start while still offline, and once when shown
	// online. That last one is confirmed, so showing them again sends nothing.
	EXPECT_THAT(reported, ElementsAre(NINJA, NINJA, NINJA));
	AchievementManager::SaveIfChanged();

	player = "Bob";
	Start();
	EXPECT_FALSE(AchievementManager::IsAchieved(NINJA));
	AchievementManager::ReportAchievement(ENERGIZER);
	player = "Ann";
	Start();
	EXPECT_TRUE(AchievementManager::IsAchieved(NINJA));
	EXPECT_FALSE(AchievementManager::IsAchieved(ENERGIZER));
	// The fourth is the one of the second player. Coming back to the first player sends nothing,
	// so his confirmation was saved as well.
	EXPECT_EQ(reported.size(), 4u);
}

TEST_F(Achievements, GrowOverManyDays)
{
	LevelData level;
	level.stages.resize(2);
	// Neither day reaches 10000 slashes alone. The second can only complete the number if the
	// first was saved and loaded again.
	for(const int slashes : {9990, 10}) {
		EXPECT_FALSE(AchievementManager::IsAchieved(CRAZY_SLASHER));
		AchievementManager::LevelCompleted({.level = level, .slashes = slashes, .collidedObjects = {}});
		AchievementManager::SaveIfChanged();
		Start();
	}
	EXPECT_TRUE(AchievementManager::IsAchieved(CRAZY_SLASHER));
}

TEST_F(Achievements, CountOnFromAnyNumber)
{
	// The count starts at the largest 32-bit signed number. Ten more must not wrap round to a
	// negative one, which would lie below every limit.
	ASSERT_TRUE(UserDataIO::SaveFile(
		"<AchievementDatas><PAnn><slashCount>2147483647</slashCount></PAnn></AchievementDatas>", "Achievements"));
	Start();
	AchievementManager::LevelCompleted({.level = LevelData(), .slashes = 10, .collidedObjects = {}});
	EXPECT_TRUE(AchievementManager::IsAchieved(PSYCHO_SLASHER));
}

TEST_F(Achievements, WithoutAPlayerNothingCounts)
{
	player.clear();
	Start();
	int logins = 0;
	const Subscription subscription = AchievementManager::OnGameServiceLoggedIn.Subscribe([&] { ++logins; });
	AchievementManager::ReportAchievement(NINJA);
	// At this point nobody has ever signed in, so coming to the home screen does not ask for it.
	// Showing the achievements does.
	AchievementManager::GameInittedToHomeScreen();
	EXPECT_EQ(player, "");
	AchievementManager::ShowAchievements();
	EXPECT_EQ(player, "Ann");
	// What was reported without a player is dropped, not handed to the one who signs in later.
	EXPECT_FALSE(AchievementManager::IsAchieved(NINJA));
	player.clear();
	Start();
	// This time the home screen leads to a login by itself, after one has succeeded before.
	AchievementManager::GameInittedToHomeScreen();
	EXPECT_EQ(player, "Ann");
	AchievementManager::GooglePlayLogin();
	// Twice a missing player got an id, and the event came twice. The last call finds the player
	// already there.
	EXPECT_EQ(logins, 2);
}

TEST_F(Achievements, TheFileHidesItsContentAndADamagedOneIsKept)
{
	AchievementManager::ReportAchievement(NINJA);
	GameFixture::FlushFiles();
	// The report was confirmed at once, so it stands among the sent ones. No call to SaveIfChanged
	// was needed to get it into the file.
	EXPECT_EQ(FileUtils::LoadEncryptedFile("Achievements", Keys::UserFiles()),
		"<AchievementDatas><PAnn><sent><NINJA>100</NINJA></sent><unsent/><slashCount>0</slashCount>"
		"<dragonBreathSmoke>0</dragonBreathSmoke></PAnn></AchievementDatas>");
	const auto path = Files::DataFolder() / "Achievements";
	EXPECT_EQ(Files::Read(path).content.find("NINJA"), std::string::npos);

	// Content that cannot be decrypted counts as no achievements. It is kept under a second name,
	// so that the next save does not destroy it.
	AtomicFile::Replace(path, "not what was written");
	Start();
	EXPECT_FALSE(AchievementManager::IsAchieved(NINJA));
	AchievementManager::ReportAchievement(ENERGIZER);
	EXPECT_EQ(Files::Read(path.string() + "_Cyrpto_Error").content, "not what was written");
}
