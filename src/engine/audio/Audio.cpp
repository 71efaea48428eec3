/*
 * Owns the device, its context and the list of sounding voices. Start or StartRecording opens the
 * device through Use, Play adds voices, Update advances them and drops the silent ones, and Stop
 * takes everything down. The list holds a voice until it is silent, so one that its player has let
 * go can still fade out.
 */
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
std::vector<Audio::Played> played;

bool Use(ALCdevice *opened, const ALCint *attributes)
{
	device = opened;
	context = device ? alcCreateContext(device, attributes) : nullptr;
	if(context && alcMakeContextCurrent(context))
		return true;
	// Stop copes with a half-finished start: it closes a device that got no context, so a later
	// Start can try again.
	Audio::Stop();
	return false;
}

}

void Audio::Start()
{
	if(!device && !Use(alcOpenDevice(nullptr), nullptr))
		Log::Warning("There is no sound device; the game is silent");
}

void Audio::StartRecording()
{
	// The format has to match Render, which makes room for two 16-bit values a frame. The 0 ends
	// the list.
	const ALCint attributes[] = {
		ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_SHORT_SOFT, ALC_FREQUENCY, RATE, 0};
	if(!device && !Use(alcLoopbackOpenDeviceSOFT(nullptr), attributes))
		Log::Error("Sound cannot be recorded");
}

std::vector<int16_t> Audio::Render(int frames)
{
	// Two values a frame: 441 frames, 10 ms, are 882 values. Without a device they stay 0, which
	// is silence.
	std::vector<int16_t> samples(frames * 2);
	if(device)
		alcRenderSamplesSOFT(device, samples.data(), frames);
	return samples;
}

void Audio::Stop()
{
	// The order matters: OpenAL refuses to delete a buffer that a source still uses, and deleting
	// buffers needs the context, which goes after them.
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

std::shared_ptr<Voice> Audio::Play(
	const std::shared_ptr<AudioClip> &clip, float volume, float pitch, bool loops, float start)
{
	// When nobody takes the list, it stops growing at REMEMBERED entries; the sound itself still
	// plays.
	if(played.size() < REMEMBERED)
		played.push_back({clip->Name(), volume, pitch});
	return voices.emplace_back(std::make_shared<Voice>(clip, volume, pitch, loops, start));
}

std::vector<Audio::Played> Audio::TakePlayed()
{
	return std::exchange(played, {});
}
