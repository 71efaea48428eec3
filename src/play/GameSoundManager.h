#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/scene/Describe.h"
#include "stagecraft/SoundManager.h"

// Plays the sounds of a level: slashes, iron, and the hum of electric pods, which lasts while any pod is live and the
// game is not paused.
class GameSoundManager : public SoundManager {
public:
	static void Describe(Description<GameSoundManager> &d);

	// The clips come in pairs, for short, middle and long cuts.
	void PlaySlashSound(int soundIndex);
	void PlaySlashWrong() { Play("Slash Wrong"); }
	void PlaySlashMiss() { Play("Slash Miss"); }
	void PlayIronCollide();

	// Each pod that goes live or dead tells.
	void OnPodElectricityStart();
	void OnPodElectricityStop();

protected:
	void RegisterEvents() override;

private:
	void UpdatePodElectricity();

	Ref<AudioSource> podElectricitySource;
	int podElectricityRetainCount = 0;
	double lastIronCollideTime = -1.; // of the game's clock
	float slashPitch = 0.f;
	bool isGamePaused = false;
};
