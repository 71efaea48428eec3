/*
 * These tests drive levels to a win, a loss or an offer of help and check swords, coins, popups
 * and analytics afterwards. Helpers bring a level to its boss or use up its swords. After that,
 * script lines wait for popups and press their buttons. Balances and saved progress belong to one
 * game that lives as long as a test, so loops within a test build on what earlier passes have left
 * there.
 */
#include <gmock/gmock.h>

#include "data/Booster.h"
#include "data/DataManager.h"
#include "data/rewards/DailyChallengeManager.h"
#include "play/PlayedGame.h"

namespace {

// How levels end, and how they begin again.
class EndingsTest : public PlayedGame {
protected:
	// Play the first level that has a boss up to the fight.
	void OpenBoss(LevelMode mode)
	{
		// A level counts as having a boss when its last stage has one. The search has no upper
		// bound, so the data must contain such a level.
		int level = 1;
		while(Data().GetLevelData("Main", level)->stages.back().boss.type == BossType::None)
			++level;
		Open(level, mode);
		while(!Level().boss()) {
			WinStage();
			Do("wait 1\nuntil playing");
		}
	}
	// Lose one sword after another until help is offered.
	void BreakAllSwords()
	{
		// The count is read once, before the first hit. Each hit is followed by a pause in play,
		// so the next one has to wait until the level is playing again.
		for(int swords = Level().swordCount(); swords > 0; --swords) {
			Do("until playing");
			Hit();
		}
		Do("until popup Extra Sword Buy\nwait 0.5");
	}
};

// A stage that is won with the last slash is won; otherwise more slashes are offered.
TEST_F(EndingsTest, TheLastSlashCounts)
{
	// Zero stands for whichever level has the first boss, as its number depends on the level data.
	constexpr int BOSS = 0;
	for(const int level : {3, 4, BOSS})
		for(const bool wins : {true, false}) {
			SCOPED_TRACE(std::to_string(level) + (wins ? " won" : " lost"));
			if(level == BOSS)
				OpenBoss(LevelMode::Ninja);
			else
				Open(level, LevelMode::Ninja);
			// One slash is left, so the next one decides: it either wins the stage or brings up
			// the offer.
			WasteSlashes(1);
			ASSERT_EQ(Level().status(), GameStatus::Playing);
			if(wins) {
				WinStage();
				Do("wait 4");
				EXPECT_FALSE(Object::FindInScene("Popup - Extra Slash Buy"));
			} else {
				Waste();
				Do("until popup Extra Slash Buy");
			}
			EXPECT_EQ(Level().swordCount(), 3);
		}
}

TEST_F(EndingsTest, AnalyticsTellOfTheWholeGame)
{
	Open(1);
	WinStage();
	// The file is read straight from disk, so the writer has to finish first.
	FileWriter::Finish();
	const std::string lines = Files::Read(folder / "analytics.jsonl").content;
	// Two of these texts stop before a part that varies, such as the version or the score.
	for(const char *line : {R"({"kind":"Design","texts":["GameData:LevelData:StartedUsing:Ver)",
			R"({"kind":"Progression","texts":["start","Casual","Level 0001"]})",
			R"({"kind":"Progression","texts":["complete","Casual","Level 0001"],"value":)"})
		EXPECT_THAT(lines, testing::HasSubstr(line));
}

TEST_F(EndingsTest, EachStarIsPaidOnce)
{
	const int price = Data().basicSettings()->levelCompleteReward;
	int coins = 0;
	for(const LevelMode mode : {LevelMode::Casual, LevelMode::Ninja})
		for(const int stars : {0, 1, 3}) {
			SCOPED_TRACE(std::string(NameOf(mode)) + " with " + std::to_string(stars));
			// With zero stars nothing is stored, which makes it the first win in that mode.
			if(stars > 0)
				Data().LevelComplete("Main", mode, 1, 1, stars, 0);
			Open(1, mode);
			const int paid = Data().userData().LevelProgress("Main", mode, 1).stars;
			WinStage();
			ASSERT_EQ(Level().status(), GameStatus::LevelCompleted);
			// A win pays for the stars above the stored best. With one star stored and three won,
			// two are paid. With three stored, nothing is added and the balance must stay as it
			// was.
			coins += std::max(Level().Result().stars - paid, 0) * price;
			EXPECT_GT(coins, 0);
			EXPECT_EQ(Data().userData().softCoin(), coins);
		}

	// A damaged saved game owes the player nothing.
	const_cast<LevelProgressData &>(Data().userData().LevelProgress("Main", LevelMode::Casual)[0]).stars =
		std::numeric_limits<int>::min();
	Open(1);
	WinStage();
	EXPECT_EQ(Level().Result().softCoins, Level().Result().stars * price);
}

TEST_F(EndingsTest, WhoeverRefusesAStrongerSwordIsLeftAloneForAWhile)
{
	OpenBoss(LevelMode::Casual);
	Data().SetSoftCoin(100'000, false);
	std::string offers;
	for(int lost = 0; lost < 5; ++lost) {
		// The extra sword makes up for the one lost in the next hit, so that five losses do not
		// end the level.
		Level().OnExtraSwordPowerUpUsed();
		Hit();
		Do("wait 3");
		const bool isOffered = Object::FindInScene("Popup - Boss Booster Helper");
		offers += isOffered ? "yes " : "no ";
		const bool isBought = lost == 3;
		if(isOffered)
			Do(isBought ? "press BoosterPurchase2\nwait 1" : "press Cancel");
		Do("until playing");
		EXPECT_EQ(Level().slashType(), isBought ? SlashType::BossHi : SlashType::Normal);
	}
	// Whoever has bought one is asked again as soon as it is lost.
	EXPECT_EQ(offers, "yes no no yes yes ");
}

TEST_F(EndingsTest, WhoeverIsSavedGoesOnBehindAShield)
{
	Open(4);
	Waste();
	// Help brings the stage within a tenth of its target. A hit this close to the win brings up
	// Save Me.
	while(Level().leftPercent() > .1f)
		Level().OnExtraBambooPowerUpUsed();
	Hit();
	Do("until popup Save Me\nwait 0.5\npress Purchase\nwait 3");
	EXPECT_TRUE(Level().MayPlayerAct());
	EXPECT_EQ(Level().swordCount(), 3);
	EXPECT_EQ(PowerUps().shieldCount(), 1);
	EXPECT_EQ(Level().Progress().saveMeCount, 1);
}

TEST_F(EndingsTest, EachPartOfAChallengeBringsASwordBack)
{
	Do("until scene Menu\nfinish 17 3\nwait 1");
	DailyChallengeManager &challenge = Data().dailyChallengeManager();
	ASSERT_EQ(challenge.GetStatus(LevelMode::Casual), DCStatus::Active);
	const int level = challenge.GetLevelNumber(challenge.levelsInCurrentDC().at(1));
	// Each pair holds the swords left over and the swords expected: one comes back, but three is
	// the most, so three stay three.
	for(const auto &[left, swords] : {std::pair{1, 2}, {2, 3}, {3, 3}}) {
		challenge.SetCurrentPart(1, LevelMode::Casual);
		challenge.SetCurrentSwordCount(left, LevelMode::Casual);
		Do("scene Game level_set_name=DailyChallenge level_mode=0 level=" + std::to_string(level));
		Do("wait 0.1\nuntil popup PreBoosters\nwait 0.5\npress Play\nuntil playing\nwait 3");
		EXPECT_EQ(Level().swordCount(), swords);
	}
}

TEST_F(EndingsTest, BoughtSwordsAreUsedUp)
{
	Data().userData().SetOutOfSwordfLastPurchaseTime(1, false); // the first ones were free
	// The balance covers exactly one purchase. The second attempt finds it empty and leads to the
	// store.
	Data().SetHardCoin(Data().GetInGameItem("ExtraSword")->settings()->cost.cost, false);
	Open(4);
	BreakAllSwords();
	Do("press Purchase\nwait 2\nuntil playing");
	EXPECT_EQ(Data().userData().hardCoin(), 0);
	EXPECT_EQ(Level().swordCount(), Booster::Settings().extraSwordCount);
	BreakAllSwords();
	Do("press Purchase\nuntil popup Store");
}

}
