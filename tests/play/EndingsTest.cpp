#include <gmock/gmock.h>

#include "data/Booster.h"
#include "data/DataManager.h"
#include "engine/audio/Audio.h"
#include "play/PlayedGame.h"
#include "stagecraft/MusicManager.h"

namespace {

// How levels end, and how they begin again.
class EndingsTest : public PlayedGame {
protected:
	static DataManager &Data() { return *DataManager::Instance(); }
	static PowerUpController &PowerUps() { return *Object::FindInScene("powerUpController")->Get<PowerUpController>(); }

	// Cut a sliver off the upper end of the board.
	void Waste()
	{
		float top = -10.f;
		for(const ShapePoint &corner : Level().boundaryShape().Outline().points)
			top = std::max(top, corner.y);
		const std::string y = std::to_string(top - .1f);
		Do("slash -4 " + y + " 4 " + y + " 0.05");
	}
	// Play the first level that has a boss up to the fight.
	void OpenBoss(LevelMode mode)
	{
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
		for(int swords = Level().swordCount(); swords > 0; --swords) {
			Do("until playing");
			Level().PlayerHadDamage(vec3(0.f));
		}
		Do("until popup Extra Sword Buy\nwait 0.5");
	}

	// What the player sees of the running level, by name.
	static std::map<std::string, std::string> Paint()
	{
		std::map<std::string, std::string> picture;
		const auto note = [&](const std::string &name, const auto &...values) {
			picture[name] = ((testing::PrintToString(values) + ' ') + ...);
		};
		const GameController &level = Level();
		const LevelResult result = level.Result();
		note("stage", level.stage(), level.status(), level.gameMode(), level.isPaused(), level.hasLevelPlayed());
		note("swords", level.swordCount(), level.slashType());
		note("slashes", level.remainingSlashCount());
		note("board", level.shapePercent(), level.targetPercent(), level.leftPercent(),
			level.boundaryShape().CurrentArea());
		note("score", result.TotalScore(), result.sliceScore, result.bonusCatchScore, result.comboScore,
			result.lastSliceScore, result.extraMoveScore, result.maxCombo, result.stars, result.softCoins);
		note("power-ups", PowerUps().shieldCount(), PowerUps().activeBonus(), PowerUps().activeBooster());
		note("time", level.gameSpeed(), level.levelStats().GetTotalSlashCountInLevel());
		note("objects", level.stars().size(), level.obstacles().size(), level.ironEdges().size(),
			level.explodableStarCount(), level.removeableIronObjectCount(), level.sliceableIronObjectCount());
		return picture;
	}
};

TEST_F(EndingsTest, ALostLevelBeginsLikeANewOne)
{
	for(const LevelMode mode : {LevelMode::Casual, LevelMode::Ninja}) {
		SCOPED_TRACE(NameOf(mode));
		Do("own Shield 9\nown PowerSlash 9");
		Open(4, mode);
		const auto fresh = Paint();
		Waste();
		WinStage();
		Do("wait 1\nuntil playing\npress Shield\nwait 0.5");
		Waste();
		EXPECT_NE(Paint(), fresh);
		Level().PlayerHadDamage(vec3(0.f)); // one shield
		Do("wait 1");
		BreakAllSwords();
		const MusicManager &music = *MusicManager::Instance();
		Audio::TakePlayed();
		Do("back\nuntil popup Level Failed\nwait 1");
		EXPECT_THAT(Audio::TakePlayed(), testing::Contains("Level Failed"));
		EXPECT_LT(music.Volume(), music.DefaultVolume());
		// Whatever comes to his help late belongs to the level that is over.
		PowerUps().AddShieldPowerUp(true);
		Do("press Restart\nwait 1\nuntil playing");
		EXPECT_EQ(Paint(), fresh);
		EXPECT_EQ(music.Volume(), music.DefaultVolume());
	}
}

// A stage that is won with the last slash is won; otherwise more slashes are offered.
TEST_F(EndingsTest, TheLastSlashCounts)
{
	constexpr int BOSS = 0;
	for(const int level : {3, 4, BOSS})
		for(const bool wins : {true, false}) {
			SCOPED_TRACE(std::to_string(level) + (wins ? " won" : " lost"));
			if(level == BOSS)
				OpenBoss(LevelMode::Ninja);
			else
				Open(level, LevelMode::Ninja);
			ClearBoard();
			while(Level().remainingSlashCount() > 1)
				Waste();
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

TEST_F(EndingsTest, EachStarIsPaidOnce)
{
	const int price = Data().basicSettings()->levelCompleteReward;
	int coins = 0;
	for(const int stars : {0, 1, 3}) {
		if(stars > 0)
			Data().LevelComplete("Main", LevelMode::Casual, 1, 1, stars, 0);
		Open(1);
		const int paid = Data().userData().LevelProgress("Main", LevelMode::Casual, 1).stars;
		WinStage();
		ASSERT_EQ(Level().status(), GameStatus::LevelCompleted);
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
	Level().UseExtraSwordBooster();
	std::string offers;
	while(Level().swordCount() > 1) {
		Level().PlayerHadDamage(vec3(0.f));
		Do("wait 3");
		const bool isOffered = Object::FindInScene("Popup - Boss Booster Helper");
		offers += isOffered ? "yes " : "no ";
		if(isOffered)
			Do("press Cancel");
		Do("until playing");
	}
	EXPECT_EQ(offers, "yes no no yes ");
}

TEST_F(EndingsTest, BoughtSwordsAreUsedUp)
{
	Data().userData().SetOutOfSwordfLastPurchaseTime(1, false); // the first ones were free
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
