/*
 * Checks that scaling slows game time but not real time, and that a long stall moves the game by a
 * third of a second at most, before scaling.
 */
#include "engine/base/Clock.h"

#include <gtest/gtest.h>

TEST(Clock, ScalesTimeAndSoftensStalls)
{
	const double realStart = Clock::RealTime();
	const double start = Clock::Time();
	Clock::SetScale(.5f);
	Clock::Advance(.1);
	EXPECT_FLOAT_EQ(Clock::Delta(), .05f);
	Clock::Advance(10.);
	EXPECT_FLOAT_EQ(Clock::RealDelta(), 1.f / 3.f);
	Clock::SetScale(0.f);
	Clock::Advance(.1);
	EXPECT_EQ(Clock::Delta(), 0.f);
	// .1 + 10 + .1: real time counts the stall in full.
	EXPECT_NEAR(Clock::RealTime() - realStart, 10.2, 1e-6);
	// .1 * .5 = .05, then 1/3 * .5 = 1/6, then nothing at scale 0.
	EXPECT_NEAR(Clock::Time() - start, .05 + 1. / 6., 1e-6);
	Clock::SetScale(1.f);
}
