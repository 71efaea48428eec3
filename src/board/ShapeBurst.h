#pragma once

#include "board/SurfacePlaces.h"
#include "engine/render/ParticleEmitter.h"

// A puff, flash or shower from the whole surface of a thing. Each emitter below it tells when it bursts and, by its
// burst, how many particles it gives a square unit.
class ShapeBurst : public Component {
public:
	static void Describe(Description<ShapeBurst> &d);

	void Play(const SurfacePlaces &places);

	// However small the thing is, each emitter gives that many.
	int least = 0;

protected:
	void Update() override;
};
