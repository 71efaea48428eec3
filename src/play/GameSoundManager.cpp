#include "play/GameSoundManager.h"

#include "core/EventManager.h"
#include "engine/base/Clock.h"
#include "engine/scene/Object.h"
#include "stagecraft/AudioSettings.h"

namespace {

constexpr std::array SLASHES{
	"Slash Short 1", "Slash Short 2", "Slash Middle 1", "Slash Middle 2", "Slash Long 1", "Slash Long 2"};
// Seconds in which iron rings only once.
constexpr double IRON_PAUSE = .1;

}

void GameSoundManager::Describe(Description<GameSoundManager> &d)
{
	d.Base<SoundManager>();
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
	Play(SLASHES.at(soundIndex));
}

void GameSoundManager::PlayIronCollide()
{
	if(Clock::Time() - lastIronCollideTime <= IRON_PAUSE)
		return;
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
		podElectricitySource = Owner().Add<AudioSource>();
		podElectricitySource->clip = GetSound("Pod Electricity");
		podElectricitySource->loop = true;
	}
	if(!hums)
		podElectricitySource->Stop();
	else if(!podElectricitySource->IsPlaying())
		podElectricitySource->Play();
}
