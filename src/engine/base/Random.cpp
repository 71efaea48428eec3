/*
 * Draws numbers from one shared engine, which a RandomSource::Use swaps for its source's and puts
 * back at its end. Uses that overlap must therefore end in reverse order.
 */
#include "engine/base/Random.h"

#include <random>
#include <utility>

#include "engine/base/RandomSource.h"

struct RandomEngine : std::mt19937_64 {
	using std::mt19937_64::mt19937_64;
};

namespace {

// The one in use.
auto engine = std::make_shared<RandomEngine>(std::random_device{}());

}

RandomSource::RandomSource(uint64_t seed) : engine(std::make_shared<RandomEngine>(seed))
{
}

RandomSource &RandomSource::ForLooks()
{
	static RandomSource source(std::random_device{}());
	return source;
}

RandomSource::Use::Use(const RandomSource &source) : before(std::exchange(::engine, source.engine))
{
}

RandomSource::Use::~Use()
{
	::engine = std::move(before);
}

void Random::Seed(uint64_t seed)
{
	engine->seed(seed);
	RandomSource::ForLooks() = RandomSource(seed);
}

float Random::Range(float min, float max)
{
	return min + (max - min) * Value();
}

int Random::Range(int min, int max)
{
	// The distribution includes both its ends, so Range(0, 3) gives 0, 1 or 2.
	return min < max ? std::uniform_int_distribution(min, max - 1)(*engine) : min;
}

float Random::Value()
{
	// 24 bits are all that a float from 0 to 1 can hold evenly.
	constexpr int STEPS = (1 << 24) - 1;
	// The top 24 of the 64 bits give 0 to 16777215, and dividing by that reaches both 0 and 1.
	return float((*engine)() >> 40) / STEPS;
}

vec2 Random::InsideUnitCircle()
{
	// Points of the square that lie outside the circle are thrown away, so the count of numbers
	// drawn varies.
	while(true) {
		const vec2 point(Range(-1.f, 1.f), Range(-1.f, 1.f));
		if(glm::dot(point, point) <= 1.f)
			return point;
	}
}
