#pragma once

#include <cstdint>
#include <memory>

// A source of chance beside the program's one (see Random.h), for what must come out alike each time though the rest of
// the program goes its own way.
class RandomSource {
public:
	explicit RandomSource(uint64_t seed);

	// While one of these lives, all random numbers come from the source, and the program's own stands still.
	class Use {
	public:
		explicit Use(RandomSource &source);
		~Use();
		Use(const Use &) = delete;
		Use &operator=(const Use &) = delete;

	private:
		RandomSource &source;
	};

private:
	struct Engine;
	std::shared_ptr<Engine> engine;
};
