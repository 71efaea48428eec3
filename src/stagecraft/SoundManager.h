#pragma once

#include <memory>
#include <string>

#include "engine/audio/AudioClip.h"
#include "engine/scene/Component.h"

// Plays a scene's sound effects while the player wants to hear them. Many can sound together.
class SoundManager : public Component {
public:
	// The newest one alive, or none.
	static SoundManager *Instance();

	// Any effect by its name.
	void Play(const std::string &name, float volume = 1.f);
	void Play(const std::shared_ptr<AudioClip> &clip, float volume = 1.f) { Play(clip, 1.f, volume); }
	void Play(const std::shared_ptr<AudioClip> &clip, float pitch, float volume);
	static std::shared_ptr<AudioClip> GetSound(const std::string &name) { return AudioClip::Load(name); }

protected:
	void Created() override;
	void Enabled() override { RegisterEvents(); }

	// Listen to what the scene's effects follow. Called each time this is enabled.
	virtual void RegisterEvents();

private:
	void OnSoundStatusChanged(bool enabled) { isSoundEnabled = enabled; }

	bool isSoundEnabled = true;
};
