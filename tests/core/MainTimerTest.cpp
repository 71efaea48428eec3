/*
 * Checks how MainTimer counts timers down, reports them and drops them. Two times are at work: the
 * Clock, fed from the fixture's now, gives the remaining time, and the argument of Tick decides
 * whether a second has passed. Events are noted as text in heard, so that their order can be
 * compared too.
 */
#include "core/MainTimer.h"

#include <gmock/gmock.h>

#include "core/EventManager.h"
#include "core/Timer.h"
#include "engine/base/Clock.h"

using testing::ElementsAre;
using testing::IsEmpty;

// The subscriptions are declared after heard and so are destroyed before it; no event can reach a
// vector that is gone.
class MainTimerTest : public testing::Test {
protected:
	void SetUp() override
	{
		Clock::SetGmtSource([this] { return now; });
	}
	// The clock's source points into this fixture and must not outlive it.
	void TearDown() override { Clock::SetGmtSource(nullptr); }

	// Let a second pass and give what the game heard of it.
	std::vector<std::string> NextSecond()
	{
		++now;
		mainTimer.Tick(double(now));
		return std::exchange(heard, {});
	}

	int64_t now = 1000;
	std::vector<std::string> heard;
	MainTimer mainTimer;
	Subscription status = EventManager::OnTimerStatusChanged.Subscribe(
		[this](Timer *timer, bool running) { heard.push_back(timer->name() + (running ? " runs" : " stops")); });
	Subscription isUp =
		EventManager::OnTimerIsUp.Subscribe([this](Timer *timer) { heard.push_back(timer->name() + " is up"); });
};

TEST_F(MainTimerTest, CountsDownAndForgetsWhatIsUp)
{
	const auto energy = std::make_shared<Timer>("energy", 1002);
	const auto gift = std::make_shared<Timer>("gift", 1002);
	const auto offer = std::make_shared<Timer>("offer", 1010);
	// Energy is added twice but may be announced and counted only once.
	for(const auto &timer : {energy, gift, offer, energy})
		mainTimer.Add(timer);
	EXPECT_THAT(std::exchange(heard, {}), ElementsAre("energy runs", "gift runs", "offer runs"));
	EXPECT_EQ(mainTimer.GetTimer("gift"), gift);

	EXPECT_THAT(NextSecond(), IsEmpty());
	EXPECT_EQ(energy->remainingTime(), 1);
	// It is now 1002, the end time of both. Each timer reports its stop before it is up.
	EXPECT_THAT(NextSecond(), ElementsAre("energy stops", "energy is up", "gift stops", "gift is up"));
	// A second later the stop is told once more, but not that they are up, and then GetTimer no
	// longer finds energy.
	EXPECT_THAT(NextSecond(), ElementsAre("energy stops", "gift stops"));
	EXPECT_EQ(mainTimer.GetTimer("energy"), nullptr);
	EXPECT_EQ(offer->remainingTime(), 7) << "updated in the same second in which the others left";
}

TEST_F(MainTimerTest, TicksOnceASecond)
{
	const auto timer = std::make_shared<Timer>("energy", 2000);
	mainTimer.Add(timer);
	mainTimer.Tick(50.);
	// The clock jumps ahead, but 50.9 is less than a second after 50, so nothing is updated. At 51
	// the rest is worked out anew from the clock, 2000 - 1010 = 990, and not lowered by one a
	// tick.
	now += 10;
	mainTimer.Tick(50.9);
	EXPECT_EQ(timer->remainingTime(), 1000);
	mainTimer.Tick(51.);
	EXPECT_EQ(timer->remainingTime(), 990);
}

TEST_F(MainTimerTest, FirstOneAliveIsTheInstance)
{
	// It is created while the fixture's timer is alive and must not take its place.
	MainTimer second;
	EXPECT_EQ(MainTimer::Instance(), &mainTimer);
}
