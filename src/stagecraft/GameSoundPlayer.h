#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/scene/Sequence.h"

// The voice of a thing in a level: a boss's attack, the hum of an ice block. It falls silent with the stage and waits
// while the game is paused.
class GameSoundPlayer : public Component {
public:
	// Start a clip, if the player wants to hear sounds. Its volume rises over fadeIn seconds after the delay, in which
	// it plays silently.
	void Play(std::shared_ptr<AudioClip> clip, float volume, float fadeIn = 0.f, float delay = 0.f, bool loop = false);
	// Play a clip once, over whatever plays.
	void PlayOneShot(const std::shared_ptr<AudioClip> &clip);
	void Stop(float fadeOut = 0.f, float delay = 0.f);
	void Pause();
	void Resume();
	// Leave the volume where a running fade has brought it.
	void KillTween() { tweener.Stop(); }

	bool IsPlaying() const { return isPlaying; }

protected:
	void Created() override;
	void Enabled() override;

private:
	void FadeTo(float volume, float duration, float delay);
	void OnAudioDidFinish();

	Ref<AudioSource> source;
	Sequence tweener;
	bool isPlaying = false;
};
