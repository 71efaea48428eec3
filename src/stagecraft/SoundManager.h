#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/audio/AudioSource.h"
#include "engine/scene/Describe.h"

// Plays a scene's sound effects while the player wants to hear them. Many can sound together.
class SoundManager : public Component {
public:
	static void Describe(Description<SoundManager> &d);

	// The newest one alive, or none.
	static SoundManager *Instance();

	// By name. A name that is none of this scene's effects plays nothing.
	void Play(const std::string &name, float volume = 1.f);
	void Play(const std::shared_ptr<AudioClip> &clip, float volume = 1.f);
	// The pitch stays for all later effects.
	void Play(const std::shared_ptr<AudioClip> &clip, float pitch, float volume);
	std::shared_ptr<AudioClip> GetSound(const std::string &name) const;

protected:
	void Created() override;
	void Enabled() override { RegisterEvents(); }

	// Listen to what the scene's effects follow. Called each time this is enabled.
	virtual void RegisterEvents();

private:
	void OnSoundStatusChanged(bool enabled) { isSoundEnabled = enabled; }

	std::vector<std::shared_ptr<AudioClip>> sounds;
	Ref<AudioSource> source;
	bool isSoundEnabled = true;
};
