/*
 * Plays through what is kept about a player's progress: results, stars, roadblocks, fails,
 * tutorials, sessions and difficulty. Most tests change it through DataManager or UserData,
 * restart the game and read it again, so a value that lives in memory alone is found out.
 * Subscriptions record which events a change sends. Data from the server are merged into the
 * player's own, and a last test reads difficulty straight from XML.
 */
#include <gmock/gmock.h>

#include "core/EventManager.h"
#include "data/UserDailyChallengeData.h"
#include "data/UserSessionData.h"
#include "services/ServerData.h"
#include "support/GameFixture.h"

using Level::mainLevelSetName;
using testing::ElementsAre;

namespace {

using enum LevelMode;

struct ProgressOfLevels : testing::Test {
	GameFixture game;

	// A function and not a stored reference, so that after a restart it gives the manager now
	// running.
	DataManager &Data() { return *game.data; }
	void Win(int level, int stars, int score = 1000, LevelMode mode = Casual)
	{
		Data().LevelComplete(mainLevelSetName, mode, level, score, stars, 0);
	}
};

}

TEST_F(ProgressOfLevels, KeepsTheBetterResult)
{
	Win(2, 1, 100);
	Win(3, 2, 500);
	Win(3, 1, 900);
	// A level that he plays again keeps its own result.
	Win(2, 3, 700);
	game.Restart();
	// Stars and score are kept apart: the first win gave 2 stars and 500 points, the second 1 star
	// and 900, and the best of both is {2, 900}.
	EXPECT_EQ(Data().userData().LevelProgress(mainLevelSetName, Casual, 3), (LevelProgressData{2, 900}));
	EXPECT_EQ(Data().userData().LevelProgress(mainLevelSetName, Casual, 2), (LevelProgressData{3, 700}));
	EXPECT_EQ(Data().userData().LevelProgress(mainLevelSetName, Casual, 4), LevelProgressData());
	// The level after the highest one won. Playing level 2 again does not set it back, and the
	// Ninja mode counts for itself.
	EXPECT_EQ(Data().GetCurrentLevel(mainLevelSetName, Casual), 4);
	EXPECT_EQ(Data().GetCurrentLevel(mainLevelSetName, Ninja), 1);
}

TEST_F(ProgressOfLevels, StarsOpenRoadblocksAndTheNinjaMode)
{
	for(int level = 1; level <= 14; ++level)
		Win(level, 3);
	// Fourteen wins make 42 stars, which is not enough. The fifteenth brings 45 and opens R1
	// within the same call, and with it the Ninja mode.
	EXPECT_FALSE(Data().userData().IsRoadblockUnlocked(Casual, "R1"));
	EXPECT_FALSE(Data().IsLevelModeAvailable(mainLevelSetName, Ninja));
	std::vector<std::string> opened;
	// The subscription is kept for the whole test and declared after the list that its callback
	// fills, so it ends before the list does.
	const auto subscription =
		EventManager::OnRoadblockUnlocked.Subscribe([&](LevelMode, const std::string &id) { opened.push_back(id); });
	Win(15, 3);
	EXPECT_THAT(opened, ElementsAre("R1"));
	EXPECT_TRUE(Data().IsLevelModeAvailable(mainLevelSetName, Ninja));
	// The map shows it only after a restart.
	game.Restart();
	EXPECT_EQ(game.User().LastUnlockedRoadblockId(mainLevelSetName, Casual), "R1");
	// An empty id means that nothing is left to show on the map. The second restart proves that
	// this was saved as well.
	game.User().SetLastUnlockedRoadblock(mainLevelSetName, Casual, "", true);
	game.Restart();
	EXPECT_EQ(game.User().LastUnlockedRoadblockId(mainLevelSetName, Casual), "");
	EXPECT_TRUE(Data().userData().IsPreBoosterUnlocked(BoosterType::ExtraSlash));
	EXPECT_FALSE(Data().userData().IsPreBoosterUnlocked(BoosterType::ExtraBamboo));
}

TEST_F(ProgressOfLevels, ThreeFriendsOpenARoadblock)
{
	for(const char *friendId : {"a", "b", "a"})
		Data().RoadblockPassReceivedFromFriend("N_R2", friendId);
	// "a" came twice but counts once, so there are two friends and not three. The N_ in front of
	// R2 sends the passes to the Ninja mode.
	EXPECT_FALSE(Data().userData().IsRoadblockUnlocked(Ninja, "R2"));
	game.Restart();
	// The third pass comes after a restart, so the first two must have been saved for it to open
	// the roadblock.
	Data().RoadblockPassReceivedFromFriend("N_R2", "c");
	EXPECT_TRUE(Data().userData().IsRoadblockUnlocked(Ninja, "R2"));
	EXPECT_THAT(Data().userData().GetRoadblockFriendPasses(Ninja, "R2"), ElementsAre("a", "b", "c"));
}

TEST_F(ProgressOfLevels, FailsCountForTheLevelThatIsStuck)
{
	for(int i = 0; i < 3; ++i)
		Data().LevelFail(mainLevelSetName, Casual, 7);
	Data().userData().Save();
	game.Restart();
	EXPECT_EQ(game.User().FailCountBeforeFinishLevel(mainLevelSetName, Casual, 7), 3);
	Data().LevelFail(mainLevelSetName, Casual, 8);
	// Just one level's fails are remembered in a mode. The fail in level 8 begins a new count at
	// 1, and the three of level 7 are forgotten.
	EXPECT_EQ(game.User().FailCountBeforeFinishLevel(mainLevelSetName, Casual, 8), 1);
	EXPECT_EQ(game.User().FailCountBeforeFinishLevel(mainLevelSetName, Casual, 7), 0);
	// Counts since the restart: the three fails before it belong to another session.
	EXPECT_EQ(Data().levelFailCountInThisSession(), 1);
}

TEST_F(ProgressOfLevels, NewBonusesAreTaughtAgain)
{
	Data().userData().TutorialCompleted("BonusTouch", true);
	const BonusType bonuses[] = {BonusType::Ice, BonusType::Bomb, BonusType::Shield};
	for(size_t i = 0; i < std::size(bonuses); ++i) {
		Data().userData().TutorialCompleted("BonusTouch", true);
		Data().BonusUnlocked(bonuses[i], true);
		// The tutorial is marked as done before each bonus. Ice and Bomb, at i 0 and 1, open it
		// again; with Shield, at i 2, it stays done.
		EXPECT_EQ(Data().userData().IsTutorialCompleted("BonusTouch"), i >= 2);
	}
}

TEST_F(ProgressOfLevels, BackEndKnowsBetter)
{
	std::vector<std::string> changed;
	const auto subscription =
		EventManager::OnUserLevelStatusChanged.Subscribe([&](const std::string &set, LevelMode mode, UserData *) {
			changed.push_back(set + std::string(NameOf(mode)));
		});
	ServerData server;
	server.playerId = "guest";
	server.hcls = NameTable<int64_t>{{"Casual", 26}, {"Ninja", 25}};
	// The Pre_ prefix unlocks Bomb for use before a level and not within it, as the checks below
	// tell apart. A name that the game does not know is passed over.
	server.boostersUnlocked = {"Pre_Bomb", "Shield", "Unknown"};
	// A gift marked false has not been taken, so just the first chest ends up among the collected
	// rewards.
	server.gifts = ServerData::Flags{{"chest_Casual_10", true}, {"chest_Casual_20", false}};
	server.segments = NameTable<std::string>{{"IAP", "true"}};
	server.completedDailyLevels = ServerData::Flags{{"C_4", true}};
	server.specialOffers = NameTable<ServerData::SpecialOffer>{{"SpecialPack", {"SpecialPack", 2, 60, game.now + 60}}};
	game.User().IngestServerData(server);
	// One event for each mode whose progress moved, not one for each level skipped.
	EXPECT_THAT(changed, ElementsAre("MainCasual", "MainNinja"));

	game.Restart();
	UserData &user = game.User();
	EXPECT_EQ(user.LastFinishedLevel("Casual"), 26);
	EXPECT_TRUE(user.IsRoadblockUnlocked(Casual, "R1"));
	// Ninja has its own roadblocks: 25 finished levels there do not open its R1, although 26 open
	// the one in Casual.
	EXPECT_FALSE(user.IsRoadblockUnlocked(Ninja, "R1"));
	EXPECT_TRUE(user.IsPreBoosterUnlocked(BoosterType::Bomb));
	EXPECT_FALSE(user.IsBoosterUnlocked(BoosterType::Bomb));
	EXPECT_TRUE(user.IsBoosterUnlocked(BoosterType::Shield));
	EXPECT_THAT(user.collectedRewards(), ElementsAre("chest_Casual_10"));
	// There is no purchase in this game; the IAP segment "true" alone tells that the player has
	// spent money.
	EXPECT_TRUE(user.didSpendMoney());
	EXPECT_TRUE(user.dailyChallengeData().IsDailyChallengeCompleted(4, Casual));
	EXPECT_EQ(user.GetSpecialOfferStatus("SpecialPack")->status, SpecialOfferStatus::Running);

	// The pack's good makes the offer a bought one, whatever comes later.
	server.vGoods = NameCounts{{"SpecialPack", 1}};
	user.IngestServerData(server);
	(*server.specialOffers)["SpecialPack"].endTS = game.now + 600;
	// The later end time would make a running offer last longer, but it must not turn a bought one
	// back into a running one.
	user.IngestServerData(server);
	EXPECT_EQ(user.GetSpecialOfferStatus("SpecialPack")->status, SpecialOfferStatus::Bought);

	// It has not heard yet of what was won since.
	Win(27, 3);
	// The server still says 26. The higher number wins, so an answer that comes late cannot take a
	// level away.
	user.IngestServerData(server);
	EXPECT_EQ(user.LastFinishedLevel("Casual"), 27);
}

TEST(Sessions, OldOnesGo)
{
	GameFixture game;
	UserSessionData &sessions = game.User().sessionData();
	for(int i = 0; i < 5; ++i)
		sessions.CreateNewSession(false);
	// The arguments are the first and last position, both included: of sessions 0 to 4 this leaves
	// 2, 3 and 4. The next call removes positions 1 to 10, cut off at the end, and leaves session
	// 2.
	EXPECT_TRUE(sessions.RemoveSessions(0, 1));
	EXPECT_TRUE(sessions.RemoveSessions(1, 10));
	// Refused, because the one session left must stay.
	EXPECT_FALSE(sessions.RemoveSessions(0, 0));
	const std::string id = sessions.GetLastSession()->id;
	EXPECT_TRUE(id.starts_with("2_"));
	game.now += 60;
	for(const char *level : {"Casual_1", "Casual_2", "Casual_1"})
		sessions.AddToSessionCompletedLevels(id, level, false);
	sessions.SetUsedVGoodCount(id, "Bomb", 2, false);
	// The calls before this one do not save; this one does, and takes their changes along.
	sessions.SetLastPlayedLevelStatus(id, "Casual_2", PlayedLevelStatus::Started, true);
	game.Restart();

	UserSessionData &again = game.User().sessionData();
	// Stops the test here if it fails, as the session is dereferenced next.
	ASSERT_EQ(again.GetTotalSessionCount(), 1);
	const UserSessionStatsData &session = *again.GetLastSession();
	EXPECT_THAT(session.completedLevels, ElementsAre("Casual_1", "Casual_2"));
	EXPECT_EQ(session.usedVGoods, (NameCounts{{"Bomb", 2}}));
	EXPECT_EQ(session.lastPlayedLevelStatus, PlayedLevelStatus::Started);
	// A minute went by before the levels were added, yet noting levels and goods does not count as
	// being active.
	EXPECT_EQ(session.lastActiveTime, session.startTime);
	// The number follows that of the last session kept, 2, and not how many there are.
	EXPECT_TRUE(again.CreateNewSession(false).id.starts_with("3_"));
}

TEST(LevelDifficulty, LastStageHoldsForTheRest)
{
	pugi::xml_document document;
	document.load_string("<Casual><lsn>Main</lsn><lm>0</lm><l>7</l><spd>0.9,1.1</spd><bm><stg>Bomb,1,2,3,4,5</stg>"
						 "<stg>Bomb,1.5,2,3,None,1,1,1</stg></bm><pm><stg>0.5,2</stg></pm></Casual>");
	const UserLevelDifficultyData data(document.document_element());
	EXPECT_FLOAT_EQ(data.GetShapePercentageDelta(0), .9f);
	// Two values stand for stages 0 and 1; stage 5 gets the last of them.
	EXPECT_FLOAT_EQ(data.GetShapePercentageDelta(5), 1.1f);
	ASSERT_EQ(data.GetBonusModifiers(0)->size(), 1u);
	// The cap is the third number after the name: Bomb,1,2,3,4,5 gives 3.
	EXPECT_EQ(data.GetBonusModifiers(0)->at(BonusType::Bomb).cap, 3);
	// There is a single physics stage, "0.5,2", so stage 2 falls back on it, and sMult is its
	// second number.
	EXPECT_FLOAT_EQ(data.GetPhysicsModifiers(2).sMult, 2.f);
	// Without data the factor is 1, which leaves the level as it was made.
	EXPECT_FLOAT_EQ(UserLevelDifficultyData().GetShapePercentageDelta(1), 1.f);
}
