/*
 * These tests play through menus, levels, pauses and adverts and compare the lasting sounds with
 * an expected list. Each step runs script lines and then asks for the names of what can be heard,
 * joined by commas, with an empty text for silence. The steps of a test build on each other: a
 * sound switched off or a bonus caught in one step still counts in the next.
 */
#include <gmock/gmock.h>

#include "core/EventManager.h"
#include "engine/audio/Audio.h"
#include "play/PlayedGame.h"
#include "support/HeldAdverts.h"
#include "tools/driver/Witness.h"

namespace {

// What the player hears beside short effects: the music, and what goes on until something ends it.
class HeardTest : public PlayedGame {
protected:
	void ExpectHeard(const std::string &when, const std::string &sounds)
	{
		// The script runs to its end first, so its last wait decides at which moment the sounds
		// are compared.
		Do(when);
		EXPECT_EQ(Witness::Hear(), sounds) << when;
	}
};

TEST_F(HeardTest, EachPlaceHasItsMusic)
{
	const std::string catchBuddha = "bonus Buddha\nwait 0.6\npress Bonus\nwait 0.5", pause = "press Pause\nwait 1";
	ExpectHeard("until scene Menu\nwait 1", "Menu");
	ExpectHeard("press Play\nwait 1", "Menu");
	ExpectHeard("scene Game level_set_name=Main level_mode=0 level=60\nwait 0.1\nuntil playing", "Gameplay");
	ExpectHeard(catchBuddha, "Gameplay slow, Buddha Timer");
	ExpectHeard(pause, "Gameplay slow");
	ExpectHeard("press Music\nwait 0.1", "");
	ExpectHeard("press Music\nwait 0.1", "Gameplay slow");
	// The sound button silences the timer but not the music, which stays slow because the bonus is
	// still running.
	ExpectHeard("press Sound\nback\nwait 0.5", "Gameplay slow");
	ExpectHeard(pause + "\npress Sound\nback\nwait 0.5", "Gameplay slow, Buddha Timer");
	ExpectHeard("wait 6", "Gameplay");
	Do(catchBuddha);
	// Three large cuts during the bonus turn it into the zen mode.
	for(int i = 0; i < 3; ++i)
		EventManager::ShapeSliced(.2f);
	ExpectHeard("wait 1", "Zen Mode");
	// The pause lasts longer than the 12 seconds after which the mode is over in the next step, so
	// paused time must not count.
	ExpectHeard(pause + "\nwait 20\nback\nwait 1", "Zen Mode");
	ExpectHeard("wait 12", "Gameplay");
	ExpectHeard(pause + "\npress End Game\nuntil popup Level Failed\nwait 1", "Gameplay soft");
	ExpectHeard("press Restart\nwait 1\nuntil playing", "Gameplay");
	WinStage();
	ExpectHeard("wait 1\nuntil playing", "Gameplay");
	Do(catchBuddha);
	WinStage();
	ExpectHeard("wait 1\nuntil playing", "Gameplay Boss");

	// This advert stays open until it is told to close, which leaves time to hear that the music
	// has stopped.
	HeldAdverts adverts;
	ASSERT_TRUE(AdManager::ShowRewardedVideo(AdManager::RewardedVideoLocation::SaveMe, [](auto) {}));
	ExpectHeard("wait 1", "");
	adverts.Close();
	ExpectHeard("wait 1", "Gameplay Boss");

	Do(catchBuddha);
	// The hit ends the bonus, so its timer stops and the music returns to full speed.
	Hit();
	ExpectHeard("wait 0.5", "Gameplay Boss");
	ExpectHeard("until popup Boss Booster Helper\nwait 0.5\npress Cancel\nwait 1\nuntil playing\n" + catchBuddha,
		"Gameplay Boss slow, Buddha Timer");
	// Taking the list empties it. Effects from before cannot satisfy the check for the failure
	// sound below.
	Audio::TakePlayed();
	ExpectHeard(pause + "\npress End Game\nuntil popup Level Failed\nwait 1", "Gameplay Boss soft");
	EXPECT_THAT(Audio::TakePlayed(), testing::Contains("Level Failed"));
	ExpectHeard("press Restart\nwait 1\nuntil playing", "Gameplay");
	Do(catchBuddha);
	ExpectHeard(
		pause + "\npress End Game\nuntil popup Level Failed\nwait 1\npress Cancel\nuntil scene Menu\nwait 1", "Menu");

	Open(1);
	WinStage();
	ExpectHeard("wait 2", "");
	ExpectHeard("until popup Level Complete\nwait 1", "Level Complete");
	ExpectHeard("press Next\nuntil scene Menu\nwait 1", "Menu");
	ExpectHeard("scene MapNP\nwait 2", "Menu");
	ExpectHeard("scene GameNP\nwait 0.1\nuntil playing", "Gameplay");
	WinStage();
	ExpectHeard("wait 2.5", "Gameplay");
}

TEST_F(HeardTest, ABombThatLandsAfterTheVictoryIsSilent)
{
	Meet(50);
	const auto waitFor = [&](const char *object) {
		// Looks up to 300 times, 0.05 seconds apart, so it gives up after 15 seconds.
		for(int i = 0; i < 300 && !Object::FindInScene(object); ++i)
			Do("wait 0.05");
		ASSERT_TRUE(Object::FindInScene(object)) << object;
	};
	waitFor("Boss Smoke Bomb");
	WinStage();
	waitFor("Boss Smoke Cloud");
	// The cloud is there, but its hum must not start at any of ten moments within the next second.
	for(int i = 0; i < 10; ++i)
		ExpectHeard("wait 0.1", "");
}

TEST_F(HeardTest, WhatHumsEnds)
{
	const struct {
		int level;
		const char *music, *hum;
	} cases[] = {{64, "Gameplay", "Pod Electricity"}, {50, "Gameplay Boss", "Smoke Cloud"},
		{40, "Gameplay Boss", "Boss Time Loop"}};
	for(const auto &[level, music, hum] : cases) {
		SCOPED_TRACE(hum);
		const std::string both = std::string(music) + ", " + hum;
		// The board is cleared on each call, as a rebuilt stage has its stars back. The sounds
		// must match exactly within 15 seconds.
		const auto waitFor = [&](const std::string &sounds) {
			ClearBoard();
			if(Level().boss())
				Do("slash -4 1 4 1"); // one of them turns cuts back
			for(int i = 0; i < 300 && Witness::Hear() != sounds; ++i)
				Do("wait 0.05");
			EXPECT_EQ(Witness::Hear(), sounds);
		};
		if(std::string(music) == "Gameplay Boss")
			Meet(level);
		else
			Open(level);
		waitFor(both);
		ExpectHeard("press Pause\nwait 1", music);
		ExpectHeard("press Sound\nback\nwait 0.5", music);
		ExpectHeard("press Pause\nwait 1\npress Sound\nback\nwait 0.5", both);
		// The hum has to stop by itself and come back, so that the hit below falls into a running
		// one.
		waitFor(music);
		waitFor(both);
		Hit();
		Do("wait 2.5");
		if(Level().boss())
			Do("until popup Boss Booster Helper\nwait 0.5\npress Cancel");
		Do("until playing");
		waitFor(music);
		waitFor(both);
		// The scene is left while the hum is heard, and nothing but the menu music may remain.
		ExpectHeard("scene Menu\nwait 3", "Menu");
	}
}

}
