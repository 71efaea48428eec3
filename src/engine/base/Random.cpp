#include "engine/base/Random.h"

#include <random>
#include <utility>

#include "engine/base/RandomSource.h"

namespace {

std::mt19937_64 engine{std::random_device{}()};

}

struct RandomSource::Engine : std::mt19937_64 {
	using std::mt19937_64::mt19937_64;
};

RandomSource::RandomSource(uint64_t seed) : engine(std::make_shared<Engine>(seed))
{
}

RandomSource::Use::Use(RandomSource &source) : source(source)
{
	std::swap<std::mt19937_64>(::engine, *source.engine);
}

RandomSource::Use::~Use()
{
	std::swap<std::mt19937_64>(::engine, *source.engine);
}

void Random::Seed(uint64_t seed)
{
	engine.seed(seed);
}

float Random::Range(float min, float max)
{
	return min + (max - min) * Value();
}

int Random::Range(int min, int max)
{
	return min < max ? std::uniform_int_distribution(min, max - 1)(engine) : min;
}

float Random::Value()
{
	// 24 bits are all that a float from 0 to 1 can hold evenly.
	constexpr int STEPS = (1 << 24) - 1;
	return float(engine() >> 40) / STEPS;
}

vec2 Random::InsideUnitCircle()
{
	while(true) {
		const vec2 point(Range(-1.f, 1.f), Range(-1.f, 1.f));
		if(glm::dot(point, point) <= 1.f)
			return point;
	}
}
