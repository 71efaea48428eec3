#pragma once

#include <functional>

#include "engine/audio/AudioSource.h"
#include "play/powerups/PowerUpHudIcon.h"

NAMED_ENUM(PowerUpTimerStatus, Stopped, Playing, Paused, Finished)

// An icon whose ring fills while a power-up lasts. It counts real time, so that slow motion does not make it longer,
// from the moment in which the player first sees it.
class PowerUpHudTimer : public PowerUpHudIcon {
public:
	static void Describe(Description<PowerUpHudTimer> &d);

	// The sound may have no name. onEnd is called once, whatever ends the timer: with true when its time ran out, with
	// false when it was cut short.
	void Init(float seconds, const std::string &soundName, std::function<void(bool ranOut)> onEnd);

	float time() const { return _time; }
	float duration() const { return _duration; }
	PowerUpTimerStatus status() const { return _status; }

	// Go on from there; it stays within the timer's length.
	void RewindTimer(float time);
	// Begin anew, without its sound.
	void StartTimerWithNewDuration(float seconds);
	// Cut it short.
	void StopTimer() { End(false); }
	void PauseTimer();
	void ResumeTimer();
	void Remove() override;

protected:
	void Enabled() override;
	void FirstFrame() override;
	void Update() override;

private:
	void End(bool ranOut);

	std::function<void(bool)> onEnd;
	Ref<AudioSource> sound;
	PowerUpTimerStatus _status = PowerUpTimerStatus::Stopped;
	float _time = 0.f;
	float _duration = 0.f;
};
