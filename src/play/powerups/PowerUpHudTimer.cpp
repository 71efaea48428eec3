/*
 * Fills the ring from 0 to 360 degrees as time passes and reports the end through onEnd. Init sets
 * the length, the sound and the callback, FirstFrame starts the clock and Update advances it.
 * Running out, StopTimer and Remove all lead to End, where the first to arrive takes the callback
 * and later ones return.
 */
#include "play/powerups/PowerUpHudTimer.h"

#include <algorithm>

#include "core/EventManager.h"
#include "engine/base/Clock.h"
#include "stagecraft/AudioSettings.h"

void PowerUpHudTimer::Describe(Description<PowerUpHudTimer> &d)
{
	d.Base<PowerUpHudIcon>();
	d.Field("sound", &PowerUpHudTimer::sound);
}

void PowerUpHudTimer::Init(float seconds, const std::string &soundName, std::function<void(bool)> anOnEnd)
{
	_duration = seconds;
	if(!soundName.empty())
		sound->clip = AudioClip::Load(soundName);
	onEnd = std::move(anOnEnd);
	ring->endAngle = 0.f;
}

void PowerUpHudTimer::Enabled()
{
	Listen(EventManager::OnSoundStatusChanged, [this](bool enabled) { sound->SetMuted(!enabled); });
}

void PowerUpHudTimer::FirstFrame()
{
	_status = PowerUpTimerStatus::Playing;
	if(AudioSettings::IsSoundEnabled())
		sound->Play();
}

void PowerUpHudTimer::Update()
{
	if(_status != PowerUpTimerStatus::Playing)
		return;
	_time = std::min(_time + Clock::RealDelta(), _duration);
	// After 4 of 10 seconds the ring stands at 144 degrees. Without a positive length it is full
	// at once, and nothing is divided by zero.
	ring->endAngle = _duration > 0.f ? _time / _duration * 360.f : 360.f;
	if(_time >= _duration)
		End(true);
}

void PowerUpHudTimer::RewindTimer(float time)
{
	_time = std::clamp(time, 0.f, _duration);
	// The clip is stretched over the timer's length: 5 of 10 seconds lead to second 3 of a
	// 6-second clip.
	if(sound->IsPlaying())
		sound->PlayFrom(_duration > 0.f ? sound->clip->Seconds() * _time / _duration : 0.f);
}

void PowerUpHudTimer::StartTimerWithNewDuration(float seconds)
{
	_duration = seconds;
	_time = 0.f;
	_status = PowerUpTimerStatus::Playing;
	sound->Stop();
}

void PowerUpHudTimer::PauseTimer()
{
	if(_status != PowerUpTimerStatus::Playing)
		return;
	_status = PowerUpTimerStatus::Paused;
	sound->Pause();
}

void PowerUpHudTimer::ResumeTimer()
{
	// Resuming the whole row thus cannot revive a timer that has ended.
	if(_status != PowerUpTimerStatus::Paused)
		return;
	_status = PowerUpTimerStatus::Playing;
	sound->Resume();
}

void PowerUpHudTimer::Remove()
{
	End(false);
	PowerUpHudIcon::Remove();
}

void PowerUpHudTimer::End(bool ranOut)
{
	// The callback is taken out first because Disappear can call Remove, which calls End again;
	// that second call finds nothing to tell.
	const std::function<void(bool)> tell = std::exchange(onEnd, nullptr);
	if(!tell)
		return;
	_status = ranOut ? PowerUpTimerStatus::Finished : PowerUpTimerStatus::Stopped;
	sound->Stop();
	Disappear();
	tell(ranOut);
}
