/*
 * Plays a stage with adverts that stay open until the test closes them. A lost sword opens one if
 * the rules and the player's record of losses allow it, and the stage and its music must wait
 * until it is closed.
 */
#include "online/SessionDataManager.h"
#include "play/PlayedGame.h"
#include "support/HeldAdverts.h"
#include "ui/PopupController.h"

namespace {

class AdvertTest : public PlayedGame {
protected:
	AdvertTest()
	{
		BESessionData rules;
		rules.adLocations = {{"LevelFail", {.frequency = 1, .firstShow = 1, ._minSeconds = 1}}};
		// This lies below every level, so progress doesn't keep adverts away here.
		rules.minLevelForAds = -1;
		SessionDataManager::Instance().UpdateSessionData(rules);
	}

	void LoseSword()
	{
		Do("wait 2");
		Level().PlayerHadDamage(Level().stars().front()->Owner().WorldPosition());
		Do("wait 1.6");
	}

	HeldAdverts adverts;
};

TEST_F(AdvertTest, TheStageGoesOnWhenTheAdvertIsClosed)
{
	Open(4);
	LoseSword();
	EXPECT_FALSE(adverts.IsOpen()) << "for a player who has hardly lost yet";
	Do("until playing");
	// With three recorded losses, the same damage that brought no advert before opens one.
	for(int i = 0; i < 3; ++i)
		Data().LevelFail("Main", LevelMode::Casual, 4);

	LoseSword();
	ASSERT_TRUE(adverts.IsOpen());
	const AudioSource &music = *MusicManager::Instance()->Owner().Get<AudioSource>();
	Do("wait 3");
	EXPECT_TRUE(music.IsMuted());
	EXPECT_NE(Level().status(), GameStatus::Playing);
	// The advert takes the focus.
	Application::SetPaused(true);
	Application::SetPaused(false);
	// Returning from the pause must not put a popup on top of the advert.
	EXPECT_EQ(PopupController::Instance()->visiblePopupCount(), 0);
	adverts.Close();
	Do("until playing 3");
	EXPECT_FALSE(music.IsMuted());
	EXPECT_EQ(music.Volume(), 1.f);
}

}
