/*
 * Checks coroutines run by a component, stepping the world a known number of frames and comparing
 * counters or the shared story. The body runs up to its first wait inside Run itself, so a counter
 * already stands at 1 before a frame has passed; further steps come with the frames.
 */
#include "SceneTest.h"

namespace {

class RoutineTest : public SceneTest {
protected:
	Actor &actor = Object::Create("actor").Add<Actor>();
};

Routine Count(int &count)
{
	while(true) {
		++count;
		co_await Wait::NextFrame();
	}
}

}

TEST_F(RoutineTest, StartsAtOnceAndEndsWithItsComponent)
{
	int count = 0;
	RunningRoutine routine = actor.Run(Count(count));
	EXPECT_EQ(count, 1);
	Frames(3);
	EXPECT_EQ(count, 4);
	// Disabling the component does not pause its routine: the count still goes from 4 to 5.
	actor.SetEnabled(false);
	Frames(1);
	EXPECT_EQ(count, 5);
	actor.Destroy();
	EXPECT_FALSE(routine.IsRunning());
	Frames(2);
	EXPECT_EQ(count, 5);
}

TEST_F(RoutineTest, IsStoppedByNameOrHandleOrItself)
{
	int a = 0, b = 0, c = 0;
	actor.Run(Count(a), "a");
	RunningRoutine second = actor.Run(Count(b), "b");
	RunningRoutine own = actor.Run([&]() -> Routine {
		co_await Wait::NextFrame();
		// The wait before this is needed, as the body starts inside Run, before own is assigned.
		// Stopping takes effect at the next wait, so c still becomes 1 but not 2.
		own.Stop();
		++c;
		co_await Wait::NextFrame();
		++c;
	});
	actor.StopRoutine("a");
	Frames(1);
	second.Stop();
	Frames(2);
	EXPECT_EQ(a, 1);
	EXPECT_EQ(b, 2);
	EXPECT_EQ(c, 1);
}

TEST_F(RoutineTest, MayEndItsOwnObjectInAWait)
{
	bool wentOn = false;
	actor.Run([&]() -> Routine {
		co_await Wait::Until([&] {
			actor.Destroy();
			return true;
		});
		wentOn = true;
	});
	Frames(2);
	EXPECT_FALSE(wentOn);
}

TEST_F(RoutineTest, WaitsForGameTimeOrRealTime)
{
	bool game = false, real = false;
	actor.Run([&]() -> Routine {
		co_await Wait::Seconds(1.f);
		game = true;
	});
	actor.Run([&]() -> Routine {
		co_await Wait::RealSeconds(1.f);
		real = true;
	});
	// At half speed 64 frames make one real second but half a game second; the game wait needs
	// 128.
	Clock::SetScale(.5f);
	Frames(63);
	EXPECT_FALSE(real);
	Frames(1);
	EXPECT_TRUE(real);
	EXPECT_FALSE(game);
	Frames(64);
	EXPECT_TRUE(game);
}

TEST_F(RoutineTest, WaitsForOthersWithoutLosingAFrame)
{
	actor.Run([&]() -> Routine {
		const RunningRoutine inner = actor.Run([]() -> Routine {
			co_await Wait::NextFrame();
			story.push_back("inner");
		});
		co_await Wait::For(inner);
		story.push_back("outer");
		// Waiting for a routine that has already ended costs no frame, or "end" would be missing
		// from this one.
		co_await Wait::For(inner);
		co_await Wait::EndOfFrame();
		story.push_back("end");
	});
	Object::Create("w").Add<Storyteller>();
	TakeStory();
	Frames(1);
	EXPECT_THAT(TakeStory(), ElementsAre("w first", "w update", "inner", "outer", "w late", "end"));
}

TEST_F(RoutineTest, AFaultEndsItAlone)
{
	int count = 0;
	actor.Run(
		[]() -> Routine {
			co_await Wait::NextFrame();
			throw std::runtime_error("oops");
		},
		"bad");
	actor.Run(Count(count));
	Frames(2);
	EXPECT_EQ(count, 3);
	// Taking the error here also keeps the fixture's closing check from failing.
	EXPECT_THAT(Log::TakeErrors(), ElementsAre("Routine \"bad\": oops"));
}
