#include "engine/audio/Voice.h"

#include <AL/al.h>
#include <cmath>
#include <stdexcept>

#include "engine/audio/Audio.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"

namespace {

// A second of a long clip waits in the device, so that a frame that takes long leaves no gap.
constexpr float STREAMED_SECONDS = .125f;
constexpr int STREAMED_BUFFERS = 8;
// The device fades to a new volume within this time.
constexpr float FADE_SECONDS = .05f;

}

Voice::Voice(std::shared_ptr<AudioClip> playedClip, float volume, float pitch, bool loops, float start)
	: clip(std::move(playedClip)), volume(volume), pitch(pitch), loops(loops), position(start)
{
	if(!Audio::IsRunning())
		return;
	alGetError();
	alGenSources(1, &source);
	// The device plays a few hundred sounds at most; one more would not be heard anyway.
	if(alGetError() != AL_NO_ERROR)
		source = 0;
	if(!source)
		return;
	alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
	SetVolume(volume);
	SetPitch(pitch);
	if(clip->IsLong()) {
		try {
			stream = std::make_unique<VorbisFile>(clip->File());
			stream->Seek(start);
		} catch(const std::runtime_error &error) {
			Log::Error(error.what());
			return;
		}
		Stream();
	} else {
		alSourcei(source, AL_BUFFER, ALint(clip->Buffer()));
		alSourcei(source, AL_LOOPING, loops);
		alSourcef(source, AL_SEC_OFFSET, start);
	}
	// A loop begins in the middle of a wave. The device fades in only what does not start at the very begin.
	if(loops && (stream || start == 0.f))
		alSourcei(source, AL_SAMPLE_OFFSET, 1);
	alSourcePlay(source);
}

Voice::~Voice()
{
	if(!source)
		return;
	alSourceStop(source);
	if(stream)
		FreePlayedBuffers();
	alDeleteSources(1, &source);
}

void Voice::SetVolume(float value)
{
	volume = value;
	if(source && !isOver && !isPaused)
		alSourcef(source, AL_GAIN, std::max(volume * clip->Volume(), 0.f));
}

void Voice::SetPitch(float value)
{
	pitch = std::max(value, .01f);
	if(source)
		alSourcef(source, AL_PITCH, pitch);
}

void Voice::SetPaused(bool value)
{
	if(isPaused == value)
		return;
	isPaused = value;
	if(isPaused)
		return FadeOut();
	SetVolume(volume);
	ALint state = AL_STOPPED;
	if(source)
		alGetSourcei(source, AL_SOURCE_STATE, &state);
	// A shorter pause has not reached the device.
	if(state == AL_PAUSED)
		alSourcePlay(source);
}

void Voice::LetGo()
{
	if(isOver)
		return;
	if(!isPaused)
		FadeOut();
	isOver = true;
}

void Voice::FadeOut()
{
	fadeLeft = FADE_SECONDS;
	if(source)
		alSourcef(source, AL_GAIN, 0.f);
}

bool Voice::IsSilent() const
{
	if(!isOver || !source)
		return isOver;
	ALint state = AL_STOPPED;
	alGetSourcei(source, AL_SOURCE_STATE, &state);
	return state != AL_PLAYING || fadeLeft <= 0.f;
}

void Voice::Update()
{
	fadeLeft -= Clock::RealDelta();
	if(isPaused && source && fadeLeft <= 0.f)
		alSourcePause(source);
	if(isPaused || isOver)
		return;
	position += Clock::RealDelta() * pitch;
	if(position >= clip->Seconds()) {
		if(loops && clip->Seconds() > 0.f)
			position = std::fmod(position, clip->Seconds());
		else {
			isOver = true;
			// The device may be a little behind; what is left of the clip still sounds.
			fadeLeft = 1.f;
		}
	}
	if(stream)
		Stream();
}

void Voice::Stream()
{
	FreePlayedBuffers();
	ALint queued = 0, state = 0;
	alGetSourcei(source, AL_BUFFERS_QUEUED, &queued);
	// Two a frame are more than are played meanwhile, and cost no time that anyone would notice.
	for(int i = 0; i < 2 && queued < STREAMED_BUFFERS; ++i, ++queued) {
		const Samples samples = stream->Read(STREAMED_SECONDS, loops);
		if(samples.values.empty())
			break;
		const ALuint buffer = samples.ToBuffer();
		alSourceQueueBuffers(source, 1, &buffer);
	}
	// It ran dry while the game was busy.
	alGetSourcei(source, AL_SOURCE_STATE, &state);
	if(state == AL_STOPPED && queued > 0)
		alSourcePlay(source);
}

void Voice::FreePlayedBuffers()
{
	ALint played = 0;
	alGetSourcei(source, AL_BUFFERS_PROCESSED, &played);
	for(; played > 0; --played) {
		ALuint buffer = 0;
		alSourceUnqueueBuffers(source, 1, &buffer);
		alDeleteBuffers(1, &buffer);
	}
}
