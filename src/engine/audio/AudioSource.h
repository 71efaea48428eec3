#pragma once

#include <memory>

#include "engine/audio/AudioClip.h"
#include "engine/scene/Component.h"

class Voice;
template<class T>
class Description;

// Plays one clip at a time, with a volume and a pitch that can change while it plays. It is silent while disabled.
class AudioSource : public Component {
public:
	static void Describe(Description<AudioSource> &d);

	std::shared_ptr<AudioClip> clip;
	bool loop = false;
	bool playOnStart = false;

	float Volume() const { return volume; }
	void SetVolume(float value);
	float Pitch() const { return pitch; }
	void SetPitch(float value);
	// Muted, it plays on in silence and keeps its volume.
	bool IsMuted() const { return isMuted; }
	void SetMuted(bool value);

	// Start the clip from its begin, in place of the one that plays.
	void Play() { PlayFrom(0.f); }
	void PlayFrom(float seconds);
	// Play another clip once, over whatever plays, at this source's volume and pitch.
	void PlayOnce(const std::shared_ptr<AudioClip> &clip, float volume = 1.f);
	void Pause();
	void Resume();
	void Stop();
	// Seconds into the clip; 0 when none plays.
	float Position() const;
	// False while paused, too.
	bool IsPlaying() const;

protected:
	void FirstFrame() override;
	void Disabled() override;

private:
	float volume = 1.f, pitch = 1.f;
	bool isPaused = false, isMuted = false;
	std::shared_ptr<Voice> voice;
};

// Make AudioSource known to templates, and the element "audio".
void RegisterAudio();
