/*
 * The manager created last becomes the shared instance. It reads the sound switch when created and
 * then follows the event for its changes.
 */
#include "stagecraft/SoundManager.h"

#include "core/EventManager.h"
#include "engine/audio/Audio.h"
#include "stagecraft/AudioSettings.h"

namespace {

Ref<SoundManager> soundManager;

}

SoundManager *SoundManager::Instance()
{
	return soundManager.Get();
}

void SoundManager::Created()
{
	soundManager = this;
	isSoundEnabled = AudioSettings::IsSoundEnabled();
}

void SoundManager::RegisterEvents()
{
	Listen(EventManager::OnSoundStatusChanged, &SoundManager::OnSoundStatusChanged);
}

void SoundManager::Play(const std::string &name, float volume)
{
	Play(GetSound(name), volume);
}

void SoundManager::Play(const std::shared_ptr<AudioClip> &clip, float pitch, float volume)
{
	// The switch counts when a sound starts; turning it off here stops none already playing.
	// PlayOnce takes volume before pitch.
	if(isSoundEnabled)
		Audio::PlayOnce(clip, volume, pitch);
}
