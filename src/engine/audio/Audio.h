#pragma once

#include <memory>
#include <string>

#include "engine/scene/Component.h"

// A sound held in memory, or a long one that is read while it plays. Loaded once and shared.
class AudioClip {
public:
	// The sound of that name from the resources, or none and an error in the log.
	static std::shared_ptr<AudioClip> Load(const std::string &name);
	const std::string &Name() const { return name; }
	float Seconds() const { return seconds; }

	struct Data;
	std::shared_ptr<Data> data;

private:
	std::string name;
	float seconds = 0.f;
};

// The sound device. Without one everything works in silence, and sounds still take their time.
namespace Audio {

void Start();
void Stop();
void SetPaused(bool paused);
// Let ended sounds go. Once a frame.
void Update();

// Play a clip once; many can sound together.
void PlayOnce(const std::shared_ptr<AudioClip> &clip, float volume = 1.f, float pitch = 1.f);
// The names of the clips started since the last call, for tests.
std::vector<std::string> TakePlayed();

}

// Plays one clip at a time, with a volume and a pitch that can change while it plays.
class AudioSource : public Component {
public:
	std::shared_ptr<AudioClip> clip;
	bool loop = false;
	// Sounds on while the application is paused by the game, not by the window.
	float Volume() const { return volume; }
	void SetVolume(float value);
	float Pitch() const { return pitch; }
	void SetPitch(float value);

	void Play();
	void Pause();
	void Resume();
	void Stop();
	bool IsPlaying() const;

protected:
	void Disabled() override;

private:
	float volume = 1.f, pitch = 1.f;
	std::shared_ptr<void> voice;
};
