#pragma once

#include <functional>

#include "engine/render/ParticleEmitter.h"

// A puff, flash or shower from the whole surface of a thing. Each emitter below it tells when it bursts and, by its
// burst, how many particles it gives a square unit.
class ShapeBurst : public Component {
public:
	static void Describe(Description<ShapeBurst> &d);

	// From the places that the call gives, on a surface of that area.
	void Play(const std::function<vec3()> &anyPlace, float area);

	// However small the thing is, each emitter gives that many.
	int least = 0;

protected:
	void Update() override;
};
