#pragma once

#include "engine/render/ParticleEmitter.h"

// Moves an object's particles, and those below it, in real time, so that they fly on while the game is slowed down.
class ParticleUnscaledUpdater : public Component {
public:
	static void Describe(Description<ParticleUnscaledUpdater> &d);

protected:
	void Created() override;
	void Enabled() override;
	void FirstFrame() override;
	void Update() override;
	void LateUpdate() override;

private:
	void OnGamePause() { isPaused = pauseWhenGamePaused; }
	void OnGameResume() { isPaused = false; }

	bool pauseWhenGamePaused = true;
	// Destroy the object once its last particle is gone.
	bool autoDestruct = false;

	Ref<ParticleEmitter> emitter;
	double lastTime = 0.; // real seconds
	float delayTime = 0.f;
	bool hasEmitted = false;
	bool isPaused = false;
};
