#pragma once

#include <cstdint>
#include <memory>

struct RandomEngine;

// A source of chance beside the program's one (see Random.h), for what must come out alike each time though the rest of
// the program goes its own way.
class RandomSource {
public:
	explicit RandomSource(uint64_t seed);

	// For particles and splinters: however many there are, the game itself goes on alike. Random::Seed seeds it, too.
	static RandomSource &ForLooks();

	// While one of these lives, all random numbers come from the source, and those used before stand still.
	class Use {
	public:
		explicit Use(const RandomSource &source);
		~Use();
		Use(const Use &) = delete;
		Use &operator=(const Use &) = delete;

	private:
		std::shared_ptr<RandomEngine> before;
	};

private:
	std::shared_ptr<RandomEngine> engine;
};
