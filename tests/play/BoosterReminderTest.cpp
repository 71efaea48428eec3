/*
 * Loses six levels in advance, then swords in a stage, and checks that the booster reminder
 * appears at the third lost sword, disappears by itself and doesn't return at the fourth.
 */
#include "core/EventManager.h"
#include "data/DataManager.h"
#include "play/PlayedGame.h"

namespace {

class BoosterReminderTest : public PlayedGame {
protected:
	void LoseSword()
	{
		Do("wait 2");
		Level().PlayerHadDamage(Level().stars().front()->Owner().WorldPosition());
		Do("wait 1.6\nuntil playing 4");
	}
	static bool IsReminding() { return Object::FindInScene("Tutorial/Mask"); }
};

TEST_F(BoosterReminderTest, ComesOnceAfterManyLostLevelsAndSwords)
{
	DataManager::Instance()->BoosterUnlocked(BoosterType::Bomb, false);
	EventManager::LevelWillStart("Main", LevelMode::Casual, 14);
	for(int i = 0; i < 6; ++i)
		EventManager::LevelFailed("Main", LevelMode::Casual, 14);
	Open(14);
	// Two additional swords keep the stage going through all four losses.
	Level().OnExtraSwordPowerUpUsed();
	Level().OnExtraSwordPowerUpUsed();
	LoseSword();
	LoseSword();
	EXPECT_FALSE(IsReminding());
	LoseSword();
	EXPECT_TRUE(IsReminding());
	Do("wait 3");
	EXPECT_FALSE(IsReminding());
	LoseSword();
	EXPECT_FALSE(IsReminding());
}

}
