/*
 * Plays the sounds of cuts and iron by name, and keeps one looping source for the electric hum.
 * Pod starts and stops change a count, the level's events change the pause flag, and both end in
 * UpdatePodElectricity, which starts or stops the hum. The count lasts through a pause, so the hum
 * comes back on resume if a pod is still live.
 */
#include "play/GameSoundManager.h"

#include <cmath>

#include "core/EventManager.h"
#include "engine/base/Clock.h"
#include "engine/scene/Object.h"
#include "stagecraft/AudioSettings.h"

namespace {

constexpr std::array SLASHES{
	"Slash Short 1", "Slash Short 2", "Slash Middle 1", "Slash Middle 2", "Slash Long 1", "Slash Long 2"};
// 3 % up and down, in steps that don't come round soon.
constexpr float SLASH_PITCH_RANGE = .06f, SLASH_PITCH_STEP = .0371f;
// Seconds in which iron rings only once.
constexpr double IRON_PAUSE = .1;

}

void GameSoundManager::Describe(Description<GameSoundManager> &d)
{
	d.Method("OnPodElectricityStart", &GameSoundManager::OnPodElectricityStart);
	d.Method("OnPodElectricityStop", &GameSoundManager::OnPodElectricityStop);
}

void GameSoundManager::RegisterEvents()
{
	SoundManager::RegisterEvents();
	const auto pause = [this](bool value) {
		isGamePaused = value;
		UpdatePodElectricity();
	};
	Listen(EventManager::OnGamePause, [pause] { pause(true); });
	Listen(EventManager::OnGameResume, [pause] { pause(false); });
	Listen(EventManager::OnLevelStart, [pause](auto &&...) { pause(false); });
}

void GameSoundManager::PlaySlashSound(int soundIndex)
{
	// A little higher or lower each time, so that quick cuts don't sound like a machine.
	slashPitch = std::fmod(slashPitch + SLASH_PITCH_STEP, SLASH_PITCH_RANGE);
	// soundIndex runs from 0 to 5; at() throws for others. The first two cuts play at pitches of
	// about 1.007 and .984, since .0742 wraps round to .0142.
	Play(GetSound(SLASHES.at(soundIndex)), 1.f - SLASH_PITCH_RANGE / 2.f + slashPitch, 1.f);
}

void GameSoundManager::PlayIronCollide()
{
	if(Clock::Time() - lastIronCollideTime <= IRON_PAUSE)
		return;
	// A hit that is swallowed doesn't move the time, so under steady hits iron rings again once
	// the pause is over.
	lastIronCollideTime = Clock::Time();
	Play("Iron Collide");
}

void GameSoundManager::OnPodElectricityStart()
{
	++podElectricityRetainCount;
	UpdatePodElectricity();
}

void GameSoundManager::OnPodElectricityStop()
{
	--podElectricityRetainCount;
	UpdatePodElectricity();
}

void GameSoundManager::UpdatePodElectricity()
{
	const bool hums = podElectricityRetainCount > 0 && !isGamePaused && AudioSettings::IsSoundEnabled();
	if(!podElectricitySource) {
		if(!hums)
			return;
		// The source is made when the hum is first needed, and kept from then on.
		podElectricitySource = Owner().Add<AudioSource>();
		podElectricitySource->clip = GetSound("Pod Electricity");
		podElectricitySource->loop = true;
	}
	if(!hums)
		podElectricitySource->Stop();
	else if(!podElectricitySource->IsPlaying())
		podElectricitySource->Play();
}
