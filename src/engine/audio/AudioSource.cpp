/*
 * A component that steers at most one voice of its own. Volume, pitch and muting are kept here and
 * passed on to the voice if there is one, so they can be set before or while it plays.
 */
#include "engine/audio/AudioSource.h"

#include "engine/audio/Audio.h"
#include "engine/audio/Voice.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Template.h"

void AudioSource::Describe(Description<AudioSource> &d)
{
	d.Field("clip", &AudioSource::clip);
	d.Field("loop", &AudioSource::loop);
	d.Field("playOnStart", &AudioSource::playOnStart);
	d.Field("volume", &AudioSource::SetVolume);
	d.Field("pitch", &AudioSource::SetPitch);
	d.Method("Play", &AudioSource::Play);
	d.Method("Stop", &AudioSource::Stop);
}

void RegisterAudio()
{
	RegisterComponent<AudioSource>("AudioSource");
	Template::RegisterElement("audio", "AudioSource");
}

void AudioSource::SetVolume(float value)
{
	volume = value;
	if(voice)
		voice->SetVolume(isMuted ? 0.f : volume);
}

void AudioSource::SetMuted(bool value)
{
	isMuted = value;
	// Sends the kept volume through the mute check again: at .5 the voice gets 0 when muted and .5
	// afterwards.
	SetVolume(volume);
}

void AudioSource::SetPitch(float value)
{
	pitch = value;
	if(voice)
		voice->SetPitch(pitch);
}

void AudioSource::PlayFrom(float seconds)
{
	Stop();
	if(clip && IsLive())
		voice = Audio::Play(clip, isMuted ? 0.f : volume, pitch, loop, seconds);
}

void AudioSource::PlayOnce(const std::shared_ptr<AudioClip> &other, float share)
{
	// No voice is kept, so Stop, Pause and later volume changes do not reach this sound. A share
	// of .5 at volume .8 plays at .4.
	Audio::PlayOnce(other, volume * share, pitch);
}

void AudioSource::Pause()
{
	isPaused = true;
	if(voice)
		voice->SetPaused(true);
}

void AudioSource::Resume()
{
	isPaused = false;
	if(voice)
		voice->SetPaused(false);
}

void AudioSource::Stop()
{
	isPaused = false;
	// Audio's list still holds the voice, which fades out there while a new one may already start.
	if(voice)
		std::exchange(voice, nullptr)->LetGo();
}

float AudioSource::Position() const
{
	return voice ? voice->Position() : 0.f;
}

bool AudioSource::IsPlaying() const
{
	// A voice that reached its end stays here until the next Stop, hence the question whether it
	// is over.
	return voice && !voice->IsOver() && !isPaused;
}

void AudioSource::FirstFrame()
{
	if(playOnStart)
		Play();
}

void AudioSource::Disabled()
{
	Stop();
}
