#pragma once

#include "engine/scene/Describe.h"

// Rays of light behind something precious: two pictures that turn against each other and breathe.
class GlowAnimation : public Component {
public:
	static void Describe(Description<GlowAnimation> &d);

protected:
	void Created() override;
	void Update() override;

private:
	Ref<Object> light1, light2;
	float rotationSpeed1 = 30.f, rotationSpeed2 = -30.f; // degrees a second
	float scaleSpeed = 8.f;                              // radians a second
	float scaleAmount = .075f;
	bool ignoreTimeScale = false;

	float lightScale1 = 1.f, lightScale2 = 1.f;
	float animTime = 0.f;
};
