#pragma once

#include "engine/render/ParticleEmitter.h"

// The flames and the smoke that follow a power slash through the air.
class PowerSlashParticle : public Component {
public:
	static void Describe(Description<PowerSlashParticle> &d);

	// Hidden, it lets what burns burn down.
	void SetVisible(bool value);

protected:
	void LateUpdate() override;

private:
	Ref<ParticleEmitter> flames, smoke;
	vec3 lastPosition{0.f};
	bool isVisible = false;
};
