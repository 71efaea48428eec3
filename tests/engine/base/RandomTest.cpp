/*
 * Checks that random sources keep separate sequences and that weighted draws follow their weights.
 * Expected values are recorded from a seed first and compared after the same seed is set again.
 */
#include "engine/base/Random.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/base/RandomSource.h"
#include "engine/base/WeightedDraw.h"

TEST(Random, ASecondSourceLeavesTheFirstAlone)
{
	Random::Seed(7);
	// Values in braces are evaluated from left to right, so the order of the two draws is fixed.
	const float seventh[] = {Random::Value(), Random::Value()};
	Random::Seed(1);
	const float first[] = {Random::Value(), Random::Value()};

	Random::Seed(1);
	RandomSource source(7);
	for(int i = 0; i < 2; ++i) {
		EXPECT_EQ(Random::Value(), first[i]);
		// Until the end of the block Value draws from the source, and using the source within
		// itself changes nothing. After that the first sequence goes on where it was.
		const RandomSource::Use use(source);
		const RandomSource::Use withinItself(source);
		EXPECT_EQ(Random::Value(), seventh[i]);
	}
}

TEST(Random, DrawsByWeight)
{
	constexpr int DRAWS = 20000;
	Random::Seed(1);
	// The fourth list shows that a negative weight counts as 0; the total of the last, four
	// billion, does not fit an int.
	for(const std::vector<int> &weights : std::vector<std::vector<int>>{
			{1, 1}, {1, 1, 1, 1, 1}, {0, 30, 0, 10, 0}, {-5, 1}, {1'000'000'000, 2'000'000'000, 1'000'000'000}}) {
		std::vector<int> counts(weights.size());
		for(int i = 0; i < DRAWS; ++i)
			++counts.at(Random::Draw(weights) - weights.begin());
		double total = 0.;
		for(const int weight : weights)
			total += std::max(weight, 0);
		for(size_t i = 0; i < weights.size(); ++i) {
			// A weight of 30 out of 40 has a share of .75: 15000 draws, give or take 306. For a
			// share of 0 the tolerance is 0 too, so it may not be drawn once.
			const double share = std::max(weights[i], 0) / total;
			// Five standard deviations.
			EXPECT_NEAR(counts[i], DRAWS * share, 5. * std::sqrt(DRAWS * share * (1. - share)))
				<< i << " of " << testing::PrintToString(weights);
		}
	}
}

TEST(Random, DrawsNothingWithoutWeight)
{
	for(const std::vector<int> &weights : std::vector<std::vector<int>>{{}, {0}, {0, -1, 0}})
		EXPECT_EQ(Random::Draw(weights), weights.end());
}
