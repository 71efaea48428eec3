/*
 * Feeds a table of situations to SaveMe::ShouldOffer and compares the reason that comes back. The
 * share left, the stage's stats and the seconds go in as arguments; coins and dismissals are read
 * from the game's data.
 */
#include "play/SaveMe.h"

#include <gtest/gtest.h>

#include "play/LevelStats.h"
#include "support/GameFixture.h"

// With the limits of the game's own settings.
TEST(SaveMe, ForgivesAHitWhenLittleIsLeft)
{
	GameFixture game;
	using enum SaveMeOfferReason;
	// Neighbouring rows close in on a limit: at .14 left, 8 coins bring no offer and 9 do.
	const struct {
		float left;
		int coins, hits, boosters;
		float seconds;
		int dismissed;
		SaveMeOfferReason reason;
	} cases[] = {
		{.1f, 0, 0, 0, 10.f, 0, Percentage},
		{.14f, 0, 0, 0, 10.f, 0, NoOffered},
		{.14f, 9, 0, 0, 10.f, 0, Percentage},
		{.14f, 8, 0, 0, 10.f, 0, NoOffered},
		{.14f, 0, 3, 0, 10.f, 0, Percentage},
		{.14f, 0, 0, 1, 10.f, 0, BoosterUsed},
		{.14f, 0, 0, 0, 46.f, 0, LevelTime},
		{.24f, 9, 0, 0, 91.f, 0, LevelTime},
		{.3f, 9, 9, 9, 500.f, 0, NoOffered},
		// Whoever always declines is asked only when it is closest.
		{.14f, 9, 3, 1, 91.f, 4, NoOffered},
		{.1f, 0, 0, 0, 10.f, 4, Percentage},
	};
	for(const auto &test : cases) {
		SCOPED_TRACE(&test - cases);
		// Set anew for each row, or the last row's values would remain.
		game.data->SetHardCoin(test.coins, false);
		game.User().SaveMeOfferDismissCountAfterLastUse(test.dismissed, false);
		StageStats stage;
		stage.hits = test.hits;
		stage.boostersUsed[BoosterType::Bomb] = test.boosters;
		EXPECT_EQ(SaveMe::ShouldOffer(test.left, stage, test.seconds), test.reason);
	}
}
