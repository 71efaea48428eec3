#pragma once

#include "engine/render/Light.h"

// Makes a light flicker for a while, as an explosion does.
class LightIntensityBlink : public Component {
public:
	static void Describe(Description<LightIntensityBlink> &d);

protected:
	void Created() override;
	void Enabled() override;
	void FirstFrame() override;
	void Update() override;

private:
	// Seconds.
	float duration = 1.f;
	float delay = 0.f;
	// The light flickers between this and its own intensity, and ends with the final one.
	float minIntensity = 1.f;
	float finalIntensity = 0.f;
	bool autodestruct = false;
	bool useUnscaledTime = false;

	Ref<Light> light;
	float baseIntensity = 0.f;
	float lifetime = 0.f;
	float delayLeft = 0.f;
};
