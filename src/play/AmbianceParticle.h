#pragma once

#include "engine/render/ParticleEmitter.h"

// What drifts through the air of a level: leaves, snow, embers. Devices that have enough to do get fewer, or none.
class AmbianceParticle : public Component {
public:
	static void Describe(Description<AmbianceParticle> &d);

protected:
	void Created() override;
	void Enabled() override;

private:
	// Fill the air over the whole screen.
	void Fit();

	// How long it has been going on already when the level begins.
	float secondsBefore = 6.f;
};
