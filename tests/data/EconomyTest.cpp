/*
 * Drives lives, boosters, coins, gifts and videos through DataManager and UserData while the
 * fixture's clock, game.now, is moved by hand. Pass lets the running game live through the
 * seconds, whereas adding to game.now moves the clock without letting the game work. Stop and
 * Start around such a jump stand for a player who is away, and Restart shows what was really
 * saved. What the server knows comes in through Ingest.
 */
#include <gtest/gtest.h>

#include <limits>

#include "core/EventManager.h"
#include "core/Timer.h"
#include "engine/base/Random.h"
#include "services/ServerData.h"
#include "support/GameFixture.h"

namespace {

// Five lives, each back after half an hour.
struct Economy : testing::Test {
	GameFixture game;
	// Both references are bound once, to the objects of the first start. After a Stop or Restart
	// the tests go through game.data and game.User() again.
	DataManager &data = *game.data;
	InGameItem &energy = *data.userData().energyItem();

	// The id is that of a new game's player. It is set before fill runs, and a test fills in just
	// the fields it is about.
	void Ingest(const std::function<void(ServerData &)> &fill)
	{
		ServerData server;
		server.playerId = "guest";
		fill(server);
		game.User().IngestServerData(server);
	}
};

}

TEST_F(Economy, LivesComeBackOneByOne)
{
	data.ChangeInGameItemCount(energy, 2, false);
	EXPECT_EQ(energy.fillStartTime(), game.now);
	// One second short of the 1800 that a life takes, so the count must still be 2; the next
	// second completes it.
	game.Pass(1799);
	EXPECT_EQ(energy.count(), 2);
	game.Pass(1);
	EXPECT_EQ(energy.count(), 3);
	// The second one has begun when the player leaves, and goes on meanwhile.
	game.Pass(900);
	// 900 seconds in play and 900 away make up one life. The short Pass after Start lets the new
	// game work off the time that went by.
	game.Stop();
	game.now += 900;
	game.Start();
	game.Pass(1);
	EXPECT_EQ(game.User().energyItem()->count(), 4);
	// More than the last life needs: the count stops at 5, and the start time goes back to 0,
	// which means that nothing is refilling.
	game.Pass(9000);
	EXPECT_EQ(game.User().energyItem()->count(), 5);
	EXPECT_EQ(game.User().energyItem()->fillStartTime(), 0);
	game.Pass(1);
	EXPECT_FALSE(game.timer->GetTimer("EnergyNew"));
}

// Whatever happens meanwhile: a life comes back half an hour after the first one was lost, and so does each next one.
TEST_F(Economy, ALifeTakesItsTimeAllDayLong)
{
	constexpr int FULL = 5, HALF_AN_HOUR = 1800;
	int lives = FULL;
	int64_t next = 0; // when the next one is back
	// A fixed seed repeats the same day in each run, so a failure can be found again.
	Random::Seed(1);
	const int64_t evening = game.now + 86400;
	while(game.now < evening) {
		const int what = Random::Range(0, 8);
		if(what < 2 && lives > 0) {
			// The comparison sees the count before the loss, so a loss from full starts the clock
			// and a later one leaves it alone. Lost at 0 and again at 600, the first life is still
			// due at 1800.
			next = lives-- == FULL ? game.now + HALF_AN_HOUR : next;
			game.data->GetLevelFailEnergyFromUser("Main", 1);
		} else if(what == 2) { // the player looks at them
			game.data->FillInGameItem(*game.User().energyItem());
			game.data->FillAllInGameItems();
		} else if(what == 3) { // or stays away for a while
			game.Stop();
			game.now += Random::Range(1, 2000);
			game.Start();
		}
		game.Pass(Random::Range(1, 1000));
		// Several lives may be due after a long absence. With 2 lives and next 2000 seconds ago,
		// the first step gives 3 and leaves next 200 seconds ago, the second gives 4 and puts it
		// 1600 ahead, where the loop ends.
		for(; lives < FULL && next <= game.now; next += HALF_AN_HOUR)
			++lives;
		ASSERT_EQ(game.User().energyItem()->count(), lives);
		const auto timer = game.timer->GetTimer("EnergyNew");
		// With full lives there need be no timer, so it is read just while something is missing;
		// otherwise 0 is compared with 0.
		ASSERT_EQ(lives < FULL ? timer->endTime() : 0, lives < FULL ? next : 0);
	}
}

TEST_F(Economy, ClockSetBackDoesNotStopTheRefill)
{
	data.ChangeInGameItemCount(energy, 3, true);
	game.now -= 1'000'000;
	// This second lets the running game notice the jump. If the refill held on to its old start,
	// the next life would be more than eleven days away.
	game.Pass(1);
	game.Pass(1800);
	EXPECT_EQ(energy.count(), 4);
	game.Stop();
	game.now -= 1'000'000;
	game.Start();
	game.Pass(1);
	game.Pass(1800);
	EXPECT_EQ(game.User().energyItem()->count(), 5);
}

TEST_F(Economy, ExtraSlotsWidenTheEnergy)
{
	data.ChangeInGameItemCount(*data.GetInGameItem("ExtraEnergySlot"), 2, true);
	EXPECT_EQ(energy.settings()->maxAmount, 7);
	EXPECT_EQ(energy.settings()->cost.itemCount, 7);
	// Two slots on top of the default five make seven, and the two new ones fill like lost lives:
	// 2 x 1800 = 3600 seconds.
	game.Pass(3600);
	EXPECT_EQ(energy.count(), 7);
	game.Restart();
	EXPECT_EQ(game.User().energyItem()->settings()->maxAmount, 7);
	EXPECT_EQ(game.User().energyItem()->count(), 7);
	EXPECT_EQ(game.data->defaultEnergySlotCount(), 5);
}

TEST_F(Economy, EndlessEnergyCostsNothing)
{
	data.ChangeInGameItemCount(energy, 0, false);
	EXPECT_FALSE(data.HasEnoughEnergyForStartLevel("Main", 1));
	Ingest([](ServerData &server) { server.vGoods = NameCounts{{"InfiniteEnergy", 1}, {"Bomb", 7}}; });
	EXPECT_TRUE(data.HasEnoughEnergyForStartLevel("Main", 1));
	// The good lowers the price of a start to 0, so the answer above no longer depends on the
	// lives left.
	EXPECT_EQ(data.EnergyCountForStartLevel("Main", 1), 0);
	EXPECT_EQ(energy.count(), 5);
	EXPECT_EQ(data.GetInGameItem("Bomb")->count(), 7);
}

TEST_F(Economy, PurchasesAreFair)
{
	InGameItem &bomb = *data.GetInGameItem("Bomb");
	EXPECT_FALSE(data.PurchaseInGameItem(bomb, false));
	data.SetHardCoin(24, false);
	EXPECT_TRUE(data.PurchaseInGameItem(bomb, false));
	// One purchase costs 12, so 24 leaves 12. The refused purchase at the full count of 99 must
	// leave these 12 untouched.
	EXPECT_EQ(data.userData().hardCoin(), 12);
	EXPECT_EQ(bomb.count(), 7);
	// Nobody pays for what he cannot hold.
	data.ChangeInGameItemCount(bomb, 1000, false);
	EXPECT_EQ(bomb.count(), 99);
	EXPECT_FALSE(data.PurchaseInGameItem(bomb, false));
	EXPECT_EQ(data.userData().hardCoin(), 12);
}

TEST_F(Economy, CoinsStayWithinTheirNumbers)
{
	int changes = 0;
	const auto subscription = EventManager::OnSoftCoinCountChanged.Subscribe([&] { ++changes; });
	data.SetSoftCoin(-5, false);
	data.SetSoftCoin(0, false);
	// The balance is 0 already and does not go below it, so neither call changes anything and no
	// event is sent.
	EXPECT_EQ(changes, 0);
	data.AddSoftCoin(3, false);
	EXPECT_EQ(changes, 1);
	Ingest([](ServerData &server) { server.softCoins = int64_t(1) << 40; });
	// 2^40 does not fit an int and is held at the largest one. Adding 100 to that must not wrap
	// around into a negative balance.
	EXPECT_EQ(data.userData().softCoin(), std::numeric_limits<int>::max());
	data.AddSoftCoin(100, false);
	EXPECT_EQ(data.userData().softCoin(), std::numeric_limits<int>::max());
}

TEST_F(Economy, GiftsFillWhatIsMissing)
{
	data.EnergyReceivedFromFriend(3);
	// Lives are full, so no gift is used up and the three stay. After one loss one gift is taken,
	// which leaves two for after the restart.
	EXPECT_EQ(data.UseCollectedEnergy(-1), 0);
	data.GetLevelFailEnergyFromUser("Main", 1);
	EXPECT_EQ(data.UseCollectedEnergy(-1), 1);
	game.Restart();
	EXPECT_EQ(game.User().collectedEnergyCount(), 2);
	EXPECT_EQ(game.User().energyItem()->count(), 5);
}

TEST_F(Economy, VideosCountForAWhile)
{
	UserData &user = game.User();
	for(int watched = 1; watched <= 2; ++watched) {
		user.IncreaseEnergyRefillVideoShowCount(false);
		EXPECT_EQ(user.energyRefillVideoShowCount(), watched);
	}
	// Eight hours to the second still belong to the same window, so the third video counts on from
	// 2. It does not prolong the window, which runs from the first video: one second later the
	// count is 0.
	game.now += 28800;
	user.IncreaseEnergyRefillVideoShowCount(true);
	EXPECT_EQ(user.energyRefillVideoShowCount(), 3);
	game.now += 1;
	EXPECT_EQ(user.energyRefillVideoShowCount(), 0);
	user.IncreaseEnergyRefillVideoShowCount(true);
	game.Restart();
	EXPECT_EQ(game.User().energyRefillVideoShowCount(), 1);
	// The clock was wrong, and is set back.
	game.now -= 1000000;
	// The window now begins in the future, and such a count is treated as run out.
	EXPECT_EQ(game.User().energyRefillVideoShowCount(), 0);
}
