/*
 * Keeps the game's services running from one persistent component. The first instance survives
 * scene changes and sets up screen, quality and online services; after that each frame drives the
 * timer, downloads, quality and back key, with the online manager following in LateUpdate. It also
 * remembers between runs whether the player was out of energy.
 */
#include "app/start/MainController.h"

#include "app/QualityManager.h"
#include "app/downloads/DownloadManager.h"
#include "core/Device.h"
#include "core/EventManager.h"
#include "core/MainTimer.h"
#include "core/Utils.h"
#include "data/DataManager.h"
#include "data/InGameItemKeys.h"
#include "engine/base/Clock.h"
#include "engine/base/Preferences.h"
#include "engine/platform/Input.h"
#include "engine/render/Graphics.h"
#include "engine/scene/Object.h"
#include "online/GSManager.h"

namespace {

// A back key that is held down goes back again after so many seconds.
constexpr double BACK_KEY_PAUSE = .75;
constexpr const char *NO_ENERGY_KEY = "UserHasNoEnergy";

Ref<MainController> instance;

}

MainController *MainController::Instance()
{
	return instance.Get();
}

void MainController::Created()
{
	// A later instance goes before it persists or runs Init, so the services are not set up twice.
	if(instance)
		return Destroy();
	instance = this;
	Owner().Persist();
	Init();
}

void MainController::Init()
{
	MeasureScreen();
	QualityManager::Init();
	GSManager::Instance()->Init();
	// With nothing saved the player counts as having no energy, so the first change to a count
	// above zero is reported as a gain.
	userHasNoEnergy = Preferences::GetText(NO_ENERGY_KEY, "1") == "1";
}

void MainController::Enabled()
{
	Listen(EventManager::OnInGameItemChanged, &MainController::OnInGameItemChanged);
}

void MainController::FirstFrame()
{
	DataManager::Instance()->InitFirstFrameSettings();
}

void MainController::Update()
{
	if(screenSize != Graphics::ScreenSize())
		MeasureScreen();
	MainTimer::Instance()->Tick(Clock::RealTime());
	DownloadManager::Instance()->Update();
	QualityManager::Update(Clock::RealDelta());
	UpdateBackKey();
}

void MainController::LateUpdate()
{
	GSManager::Instance()->Update();
}

void MainController::ApplicationPaused(bool paused)
{
	if(paused)
		DataManager::Instance()->SaveAgainIfFailed();
}

void MainController::ApplicationQuit()
{
	DataManager::Instance()->SaveAgainIfFailed();
}

void MainController::MeasureScreen()
{
	screenSize = Graphics::ScreenSize();
	const vec2 size = screenSize;
	Device::InitDeviceData({.size = size, .safeArea = {0.f, 0.f, size.x, size.y}});
}

void MainController::UpdateBackKey()
{
	// A press at 10 s counts at once, and a held key counts again after 10.75 s. A second press at
	// 10.5 s is ignored unless it is still held by then.
	if(!Input::IsBackHeld() || Clock::RealTime() - lastBackButtonTime <= BACK_KEY_PAUSE)
		return;
	lastBackButtonTime = Clock::RealTime();
	EventManager::PhysicalBackButtonPressed();
}

void MainController::OnInGameItemChanged(InGameItem *item)
{
	if(item->key() != InGameItemKeys::GetEnergyKey())
		return;
	// An empty count is reported each time it arrives, but a refill only when the last known state
	// was empty.
	if(item->count() == 0) {
		GSManager::UserHasNoEnergy();
		SetUserHasNoEnergy(true);
	} else if(userHasNoEnergy) {
		GSManager::UserNowHasEnergy();
		SetUserHasNoEnergy(false);
	}
}

void MainController::SetUserHasNoEnergy(bool status)
{
	if(status == userHasNoEnergy)
		return;
	userHasNoEnergy = status;
	Preferences::Set(NO_ENERGY_KEY, Utils::ConvertToShortString(status));
}
