#include "engine/audio/Audio.h"

#include <AL/al.h>
#include <AL/alc.h>
#define AL_ALEXT_PROTOTYPES
#include <AL/alext.h>
#include <utility>

#include "engine/audio/Voice.h"
#include "engine/base/Log.h"

namespace {

constexpr size_t REMEMBERED = 1000;

ALCdevice *device = nullptr;
ALCcontext *context = nullptr;
std::vector<std::shared_ptr<Voice>> voices;
std::vector<std::string> played;

}

void Audio::Start()
{
	if(device)
		return;
	device = alcOpenDevice(nullptr);
	context = device ? alcCreateContext(device, nullptr) : nullptr;
	if(context && alcMakeContextCurrent(context))
		return;
	Log::Warning("There is no sound device; the game is silent");
	Stop();
}

void Audio::Stop()
{
	voices.clear();
	AudioClip::UnloadAll();
	alcMakeContextCurrent(nullptr);
	if(context)
		alcDestroyContext(std::exchange(context, nullptr));
	if(device)
		alcCloseDevice(std::exchange(device, nullptr));
}

bool Audio::IsRunning()
{
	return context;
}

void Audio::SetPaused(bool paused)
{
	if(device)
		(paused ? alcDevicePauseSOFT : alcDeviceResumeSOFT)(device);
}

void Audio::Update()
{
	for(const std::shared_ptr<Voice> &voice : voices)
		voice->Update();
	std::erase_if(voices, [](const std::shared_ptr<Voice> &voice) { return voice->IsSilent(); });
}

void Audio::PlayOnce(const std::shared_ptr<AudioClip> &clip, float volume, float pitch)
{
	if(clip)
		Play(clip, volume, pitch, false);
}

std::shared_ptr<Voice> Audio::Play(const std::shared_ptr<AudioClip> &clip, float volume, float pitch, bool loops)
{
	if(played.size() < REMEMBERED)
		played.push_back(clip->Name());
	return voices.emplace_back(std::make_shared<Voice>(clip, volume, pitch, loops));
}

std::vector<std::string> Audio::TakePlayed()
{
	return std::exchange(played, {});
}
