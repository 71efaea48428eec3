/*
 * Checks which boosters a stage offers, which can be chosen before a level, and what they are
 * called. What has been unlocked lives in the DataManager, while Booster works out the offer from
 * that, the level and the stage. The tests therefore unlock through data first and then ask
 * Booster.
 */
#include "data/Booster.h"

#include <gmock/gmock.h>

#include "support/GameFixture.h"

using enum BoosterType;
using testing::ElementsAre;

namespace {

// The reference is taken from game, so game has to be declared first.
struct Boosters : testing::Test {
	GameFixture game;
	DataManager &data = *game.data;
	LevelStageData stage;
};

}

TEST_F(Boosters, AppearOneAfterTheOther)
{
	// A player comes back at level 20. Each stage brings one more of what he has missed.
	for(const BoosterType expected : {Shield, Bomb, PowerSlash, None}) {
		const Booster::OnBar bar = Booster::GetBoosters(20, stage);
		EXPECT_EQ(bar.nowUnlocked, expected);
		// Booster offers the next one only after this one is noted as unlocked. The last round
		// passes None, which must do no harm.
		data.BoosterUnlocked(bar.nowUnlocked, false);
	}
	// What is unlocked stays on the bar, even at level 1.
	EXPECT_THAT(Booster::GetBoosters(1, stage).boosters, ElementsAre(Shield, Bomb, PowerSlash));
}

TEST_F(Boosters, DragonBreathComesWithFireAndSmoke)
{
	data.BoosterUnlocked(DragonBreath, false);
	// Being unlocked is not enough: this stage has neither fire nor smoke.
	EXPECT_THAT(Booster::GetBoosters(1, stage).boosters, ElementsAre());
	stage.gameMode = GameMode::Boss;
	for(const auto &[boss, expected] : {std::pair(BossType::Smoke, DragonBreath), {BossType::General, DragonBreath},
			{BossType::Iron, None}, {BossType::Time, None}}) {
		stage.boss.type = boss;
		EXPECT_EQ(Booster::GetSpecialBooster(stage), expected) << NameOf(boss);
	}
	stage.gameMode = GameMode::Standard;
	// One burning obstacle is enough, without a boss.
	stage.obstacles.emplace_back().settings.actionMode = ObjectActionMode::Fire;
	EXPECT_THAT(Booster::GetBoosters(1, stage).boosters, ElementsAre(DragonBreath));
}

TEST_F(Boosters, HelpFromTheStartWhereTheyCan)
{
	for(const BoosterType type : {Shield, ExtraSlash, ExtraBamboo})
		data.PreBoosterUnlocked(type, false);
	LevelData level;
	level.stages.emplace_back();
	// All three are unlocked, but extra slashes are offered in Ninja mode only.
	EXPECT_THAT(Booster::GetPreBoosters(LevelMode::Casual, level), ElementsAre(Shield, ExtraBamboo));
	EXPECT_THAT(Booster::GetPreBoosters(LevelMode::Ninja, level), ElementsAre(Shield, ExtraSlash, ExtraBamboo));
	level.stages[0].gameMode = GameMode::Boss;
	// In a boss stage the extra bamboo goes as well.
	EXPECT_THAT(Booster::GetPreBoosters(LevelMode::Casual, level), ElementsAre(Shield));
}

TEST_F(Boosters, TellWhatTheyDo)
{
	EXPECT_EQ(Booster::GetLocalizedName(ExtraSlash), "+3 Slashes");
	// With true the name comes without the amount.
	EXPECT_EQ(Booster::GetLocalizedName(ExtraSlash, true), "Extra Slash");
	EXPECT_THAT(Booster::GetLocalizedInfo(ExtraBamboo), testing::HasSubstr("5%"));
	EXPECT_EQ(Booster::GetLocalizedPluralName(Bomb), "Bombs");
	EXPECT_EQ(Booster::GetLocalizedName(None), "");
}
