#pragma once

#include "engine/render/Light.h"
#include "engine/scene/Sequence.h"

// Darkens the scene for a moment, as when a thunderbolt strikes, and brings the light back.
class LightController : public Component {
protected:
	void Created() override;
	void Enabled() override;

private:
	void OnFadeToBlack(float amount, float time, float delay);
	void OnFadeToWhite(float time, float delay);
	void OnGameReset();
	void FadeTo(float intensity, float time, float delay);

	Ref<Light> light;
	float defaultIntensity = 1.f;
	bool isFading = false;
	Sequence fade;
};
