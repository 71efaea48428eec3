/*
 * Plays clips through one audio source on the same object and keeps a flag and a fade beside it.
 * Play and Stop either act at once or hand over to FadeTo, whose end decides whether the source is
 * to stop. Game events reach the same methods through the listeners set up on enabling.
 */
#include "stagecraft/GameSoundPlayer.h"

#include "core/Config.h"
#include "core/EventManager.h"
#include "engine/scene/Object.h"
#include "stagecraft/AudioSettings.h"

void GameSoundPlayer::Created()
{
	source = Owner().Get<AudioSource>();
	if(!source)
		source = Owner().Add<AudioSource>();
}

void GameSoundPlayer::Enabled()
{
	// Stop takes a fade and a delay, which these events don't carry, so lambdas drop the events'
	// arguments and stop at once.
	const auto stopAtStage = [this](const std::string &, LevelMode, int, int) { Stop(); };
	Listen(EventManager::OnStageFailed, stopAtStage);
	Listen(EventManager::OnStageCompleted, stopAtStage);
	Listen(EventManager::OnLevelCompleted, [this](const std::string &, LevelMode, int) { Stop(); });
	Listen(EventManager::OnGamePause, &GameSoundPlayer::Pause);
	Listen(EventManager::OnGameResume, &GameSoundPlayer::Resume);
	// Muting leaves a running loop in place, so it is heard again when sound returns. Play, in
	// contrast, starts nothing while sound is off.
	Listen(EventManager::OnSoundStatusChanged, [this](bool enabled) { source->SetMuted(!enabled); });
}

void GameSoundPlayer::Play(std::shared_ptr<AudioClip> clip, float volume, float fadeIn, float delay, bool loop)
{
	if(!AudioSettings::IsSoundEnabled() || !source)
		return;
	// A fade left over from the last clip would go on changing the volume of this one.
	KillTween();
	source->clip = std::move(clip);
	source->loop = loop;
	if(fadeIn > 0.f || delay > 0.f) {
		source->SetVolume(0.f);
		FadeTo(volume, fadeIn, delay);
	} else
		source->SetVolume(volume);
	source->Play();
	isPlaying = true;
}

void GameSoundPlayer::PlayOneShot(const std::shared_ptr<AudioClip> &clip)
{
	if(AudioSettings::IsSoundEnabled() && source)
		source->PlayOnce(clip);
}

void GameSoundPlayer::Stop(float fadeOut, float delay)
{
	if(!isPlaying)
		return;
	KillTween();
	// isPlaying stays true during the fade; OnAudioDidFinish calls Stop again without a fade to
	// clear it.
	if(fadeOut > 0.f || delay > 0.f)
		return FadeTo(0.f, fadeOut, delay);
	source->Stop();
	isPlaying = false;
}

void GameSoundPlayer::Pause()
{
	tweener.SetPaused(true);
	source->Pause();
}

void GameSoundPlayer::Resume()
{
	tweener.SetPaused(false);
	source->Resume();
}

void GameSoundPlayer::FadeTo(float volume, float duration, float delay)
{
	const float start = source->Volume();
	tweener = Sequence(this)
				  .Run(duration, [this, start, volume](float t) { source->SetVolume(start + t * (volume - start)); })
				  .Delay(delay)
				  .Then([this] { OnAudioDidFinish(); })
				  .Id(Config::tweenIdGame);
}

void GameSoundPlayer::OnAudioDidFinish()
{
	// Fades in and out both end here, and only one that ended in silence stops the source.
	if(source->Volume() == 0.f)
		Stop();
}
