#pragma once

#include "engine/render/SpriteRenderer.h"

// A ring that fades in, grows or shrinks while it fades away, and begins anew until it is told to stop. Several with
// different delays make waves.
class InnerRingAnimation : public Component {
public:
	static void Describe(Description<InnerRingAnimation> &d);

	void Play();
	// Let the running cycle end, or vanish at once.
	void Stop(bool immediately = false);
	// The same for all rings of a thing.
	static void PlayAll(const Object &thing);
	static void StopAll(const Object &thing, bool immediately = false);

	// Seconds: before the first cycle, of the fade-in, and of a whole cycle.
	float delay = 0.f;
	float appearTime = .375f;
	float totalTime = .75f;
	float startAlpha = 1.f, endAlpha = 0.f;
	float startScale = 1.f, endScale = 0.f;
	float rotateSpeed = 0.f; // degrees a second
	bool autoPlay = false;

protected:
	void Created() override;
	void FirstFrame() override;
	void LateUpdate() override;

private:
	Ref<SpriteRenderer> picture;
	float time = 0.f;
	bool isPlaying = false;
	bool willStop = false;
};
