#pragma once

#include <cmath>

#include "engine/base/Random.h"
#include "engine/base/Vectors.h"

// How something that floats beside the board bobs and sways, each a little differently.
class Hover {
public:
	void Advance(float delta) { time += delta; }
	vec3 Offset() const
	{
		return vec3(.025f, .025f, .04f) * vec3(std::sin(phase.x + speed.x * time), std::sin(phase.y + speed.y * time),
											  std::sin(phase.z + speed.z * time));
	}
	// Degrees.
	float Sway() const { return 5.f * std::sin(phase.x + phase.y + (speed.x + 1.f) * time); }

private:
	static vec3 Any(float min, float max)
	{
		const float x = Random::Range(min, max), y = Random::Range(min, max), z = Random::Range(min, max);
		return vec3(x, y, z);
	}

	float time = 0.f;
	vec3 phase = Any(0.f, 6.f);
	vec3 speed = Any(1.f, 3.f);
};
