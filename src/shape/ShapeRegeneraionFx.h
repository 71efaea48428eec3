#pragma once

#include "engine/render/ParticleEmitter.h"

// Sparks and a glow along a cut that grows together again.
class ShapeRegeneraionFx : public Component {
public:
	static void Describe(Description<ShapeRegeneraionFx> &d);

	// From one end of the cut to the other, in this object's own space.
	void Play(vec3 point1, vec3 point2);

private:
	Ref<ParticleEmitter> sparks, glow;
};
