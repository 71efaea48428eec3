#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/audio/AudioSource.h"
#include "engine/scene/Sequence.h"

// Plays one piece of music at a time, while the player wants to hear it.
class MusicManager : public Component {
public:
	// The one that lived first among those alive, or none.
	static MusicManager *Instance();

	// Change to that piece; the one that plays already goes on as it is. Where a piece has sections it begins with the
	// one after the last that was played. -1 is the source's own volume.
	void Play(const std::string &name, float volume = -1.f, float fadeInDuration = 0.f, bool loop = true);
	void Stop(float fadeOutDuration = 0.f);
	const std::string &PlayingMusicName() const { return playingMusicName; }

	float Volume() const { return volume; }
	float DefaultVolume() const { return defaultVolume; }
	void SetVolume(float value, float fadeDuration = 0.f);
	// Silence, as while an advert plays, that leaves the music and its volume as they are.
	void Mute();
	void UnMute();
	void SetPitch(float value, float fadeDuration = 0.f);

	static std::shared_ptr<AudioClip> GetMusic(const std::string &name) { return AudioClip::Load(name); }

protected:
	void Created() override;
	void Enabled() override;

private:
	void RememberEntry();
	void OnMusicStatusChanged(bool enabled);

	Ref<AudioSource> source;
	bool isMusicEnabled = true;
	float defaultVolume = 1.f;
	float volume = 1.f;
	// Asked for and not yet stopped, even while music is off.
	std::string playingMusicName;
	// Where pieces that were broken off go on, in seconds.
	std::map<std::string, float> entries;
	Sequence volumeFade, fadeOut, pitchFade;
};
