#include "engine/base/Random.h"

#include <gtest/gtest.h>

#include "engine/base/RandomSource.h"

TEST(Random, ASecondSourceLeavesTheFirstAlone)
{
	Random::Seed(7);
	const float seventh[] = {Random::Value(), Random::Value()};
	Random::Seed(1);
	const float first[] = {Random::Value(), Random::Value()};

	Random::Seed(1);
	RandomSource source(7);
	for(int i = 0; i < 2; ++i) {
		EXPECT_EQ(Random::Value(), first[i]);
		const RandomSource::Use use(source);
		EXPECT_EQ(Random::Value(), seventh[i]);
	}
}
