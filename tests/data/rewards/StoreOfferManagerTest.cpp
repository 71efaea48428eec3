/*
 * Follows special offers from the moment they are first looked at until their time is up, with the
 * fixture's clock moved by hand. An offer needs an open shop to be active, and its status must
 * survive a restart.
 */
#include "data/rewards/StoreOfferManager.h"

#include <gtest/gtest.h>

#include "services/StoreBiller.h"
#include "support/GameFixture.h"

TEST(StoreOffers, RunFromTheFirstLookToTheirEnd)
{
	GameFixture game;
	StoreOfferManager &offers = game.data->storeOfferManager();
	const auto add = [&](const char *id, int64_t duration) {
		game.User().AddSpecialOfferStatus({id, 1, duration, 0, SpecialOfferStatus::NotSetted, false}, false);
	};
	add("StarterPack", 100);
	add("SpecialPack", 50);
	add("Unknown", 10);
	EXPECT_FALSE(offers.GetActiveSpecialOffer(false));
	EXPECT_FALSE(offers.GetActiveSpecialOffer(true)) << "while no shop sells it";
	StoreBiller::Open({{{"anything", {}}}, {}});
	// Both known offers run, and the one that ends sooner is given: 50 seconds against 100.
	EXPECT_EQ(offers.GetActiveSpecialOffer(true)->id, "SpecialPack");
	EXPECT_EQ(offers.GetSpecialOffers(false).size(), 2u);

	offers.SetSpecialOffer("StarterPack", 2, true);
	// Seen is kept by number, so having seen 2 does not count for 1.
	EXPECT_FALSE(offers.HasSpecialOfferSeen("StarterPack", 1));
	offers.SetSpecialOffer("StarterPack", 1, true);
	EXPECT_TRUE(offers.HasSpecialOfferSeen("StarterPack", 1));

	game.now += 50;
	// At exactly 50 seconds the shorter offer is over and the longer one takes its place.
	EXPECT_EQ(offers.GetActiveSpecialOffer(true)->id, "StarterPack");
	game.now += 50;
	EXPECT_FALSE(offers.GetActiveSpecialOffer(true));
	game.Restart();
	EXPECT_EQ(game.User().GetSpecialOfferStatus("SpecialPack")->status, SpecialOfferStatus::Expired);
	game.User().RemoveSpecialOfferStatus("SpecialPack", true);
	game.Restart();
	EXPECT_FALSE(game.User().GetSpecialOfferStatus("SpecialPack"));
	EXPECT_TRUE(game.User().GetSpecialOfferStatus("StarterPack"));
	// The shop outlives the fixture, so it is emptied again for the tests that follow.
	StoreBiller::Open({});
}
