#pragma once

#include "engine/render/LineRenderer.h"
#include "engine/render/ParticleEmitter.h"
#include "engine/scene/Sequence.h"

// The golden frame that blinks and wanders around the screen while time runs slowly, with streaks of light along its
// edges.
class BuddhaFx : public Component {
public:
	static void Describe(Description<BuddhaFx> &d);

	// Time was won back: shine up.
	void Flash();
	// Time stands still: shine until the end.
	void StartZenMode();
	// Fade away and be gone.
	void Stop();

protected:
	void Created() override;
	void Enabled() override;
	void Update() override;

private:
	void EmitStreak();
	void FadeTo(float alpha, float seconds);
	// Come to the usual light, and blink.
	void Shine(float fadeTime);
	// Dim and brighten by turns until something else happens.
	void Blink();

	Ref<ParticleEmitter> streaks;
	Ref<LineRenderer> line;
	Ref<LineRenderer> glow;
	Sequence fading;
	float streaksASecond = 60.f;
	float owed = 0.f;
	bool isPlaying = true;
};
