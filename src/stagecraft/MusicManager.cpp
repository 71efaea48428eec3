/*
 * Runs one audio source as the game's music player, with the name of the wanted piece as its main
 * state. Play and Stop change that name, and the music setting decides whether the source really
 * sounds. Before a piece gives way, RememberEntry works out where it will start next time. Volume,
 * fading out and pitch have separate sequences, so that one can be stopped without the others.
 */
#include "stagecraft/MusicManager.h"

#include <algorithm>
#include <cmath>

#include "core/EventManager.h"
#include "engine/scene/Object.h"
#include "stagecraft/AudioSettings.h"

namespace {

Ref<MusicManager> musicManager;

}

MusicManager *MusicManager::Instance()
{
	return musicManager.Get();
}

void MusicManager::Created()
{
	// A later manager stays without a source, so its Play does nothing and it doesn't listen to
	// events.
	if(musicManager)
		return;
	musicManager = this;
	source = Owner().Get<AudioSource>();
	if(!source)
		source = Owner().Add<AudioSource>();
	volume = defaultVolume = source->Volume();
	isMusicEnabled = AudioSettings::IsMusicEnabled();
}

void MusicManager::Enabled()
{
	if(source)
		Listen(EventManager::OnMusicStatusChanged, &MusicManager::OnMusicStatusChanged);
}

void MusicManager::Play(const std::string &name, float newVolume, float fadeInDuration, bool loop)
{
	// Ends the old piece at once and clears its name; otherwise asking again for the piece that is
	// fading out would count as already playing.
	if(fadeOut.IsRunning())
		Stop();
	if(name.empty() || name == playingMusicName || !source)
		return;
	// Must come before the name and the clip change, because it files the old clip's position
	// under the old name.
	RememberEntry();
	playingMusicName = name;
	const std::shared_ptr<AudioClip> clip = GetMusic(name);
	if(!clip)
		return;
	volumeFade.Stop();
	source->clip = clip;
	source->loop = loop;
	const float target = newVolume == -1.f ? defaultVolume : newVolume;
	const bool fades = isMusicEnabled && fadeInDuration > 0.f;
	// With music off the target is set at once, so the volume is right when music is switched on.
	SetVolume(fades ? 0.f : target);
	// A name without an entry gets 0 here, the beginning.
	if(isMusicEnabled)
		source->PlayFrom(entries[name]);
	if(fades)
		SetVolume(target, fadeInDuration);
}

void MusicManager::Stop(float fadeOutDuration)
{
	// A name is set only after Play has found a source, so past this check the source exists.
	if(playingMusicName.empty())
		return;
	volumeFade.Stop();
	fadeOut.Stop();
	if(isMusicEnabled && fadeOutDuration > 0.f) {
		fadeOut = Sequence(this)
					  .Run(fadeOutDuration, [this, start = volume](float t) { SetVolume((1.f - t) * start); })
					  .Then([this] { Stop(); });
		return;
	}
	RememberEntry();
	source->Stop();
	playingMusicName.clear();
}

void MusicManager::RememberEntry()
{
	// A clip without sections, or a source that isn't playing, leaves the entry as it was.
	const float section = source->IsPlaying() ? source->clip->Section() : 0.f;
	if(section <= 0.f)
		return;
	const float length = source->clip->Seconds();
	float &entry = entries[playingMusicName];
	// A section that had hardly begun is played again, but never the one that the music was entered with.
	const float played = std::fmod(source->Position() - entry + length, length);
	// With 40 seconds in sections of 10, an entry at 10 and a position of 34, played is 24, which
	// rounds to 2 sections, so the next entry is 30. Adding the length above keeps played positive
	// after a loop: position 5 gives 35.
	entry = std::fmod(entry + std::max(std::round(played / section), 1.f) * section, length);
}

void MusicManager::SetVolume(float value, float fadeDuration)
{
	if(fadeDuration > 0.f) {
		volumeFade.Stop();
		volumeFade = Sequence(this).Run(
			fadeDuration, [this, start = volume, value](float t) { SetVolume(start + t * (value - start)); });
		return;
	}
	// Running fades come through here at each step, so stopping volumeFade at this point would end
	// a fade at its first step.
	volume = value;
	if(source)
		source->SetVolume(volume);
}

void MusicManager::Mute()
{
	if(source)
		source->SetMuted(true);
}

void MusicManager::UnMute()
{
	if(source)
		source->SetMuted(false);
}

void MusicManager::SetPitch(float value, float fadeDuration)
{
	if(!source)
		return;
	pitchFade.Stop();
	if(fadeDuration <= 0.f)
		return source->SetPitch(value);
	pitchFade = Sequence(this).Run(fadeDuration,
		[this, start = source->Pitch(), value](float t) { source->SetPitch(start + t * (value - start)); });
}

void MusicManager::OnMusicStatusChanged(bool enabled)
{
	isMusicEnabled = enabled;
	if(playingMusicName.empty())
		return;
	// Goes back to the stored entry, not to the moment at which music was switched off.
	if(enabled)
		source->PlayFrom(entries[playingMusicName]);
	else
		source->Stop();
}
