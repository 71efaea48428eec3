#pragma once

#include "board/Star.h"
#include "engine/render/ParticleEmitter.h"

// A star that leaves faint pictures of itself behind.
class GhostStar : public Star {
public:
	static void Describe(Description<GhostStar> &d);

	Ref<ParticleEmitter> trail;

protected:
	void UpdateLogic(float delta) override;

private:
	float timeSinceTrace = 0.f;
};
