#include "stagecraft/SoundManager.h"

#include <algorithm>

#include "core/EventManager.h"
#include "engine/scene/Object.h"
#include "stagecraft/AudioSettings.h"

namespace {

Ref<SoundManager> soundManager;

}

void SoundManager::Describe(Description<SoundManager> &d)
{
	d.Field("sounds", &SoundManager::sounds);
}

SoundManager *SoundManager::Instance()
{
	return soundManager.Get();
}

void SoundManager::Created()
{
	soundManager = this;
	source = Owner().Get<AudioSource>();
	if(!source)
		source = Owner().Add<AudioSource>();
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

void SoundManager::Play(const std::shared_ptr<AudioClip> &clip, float volume)
{
	if(isSoundEnabled && clip && source)
		source->PlayOnce(clip, volume);
}

void SoundManager::Play(const std::shared_ptr<AudioClip> &clip, float pitch, float volume)
{
	if(source)
		source->SetPitch(pitch);
	Play(clip, volume);
}

std::shared_ptr<AudioClip> SoundManager::GetSound(const std::string &name) const
{
	const auto found = std::ranges::find(sounds, name, &AudioClip::Name);
	return found == sounds.end() ? nullptr : *found;
}
