#include "app/start/MainController.h"

#include "app/QualityManager.h"
#include "core/Device.h"
#include "core/EventManager.h"
#include "engine/base/Clock.h"
#include "engine/platform/Input.h"
#include "engine/render/Graphics.h"
#include "engine/scene/Object.h"

namespace {

// A back key that is held down goes back again after so many seconds.
constexpr double BACK_KEY_PAUSE = .75;

Ref<MainController> instance;

}

MainController *MainController::Instance()
{
	return instance.Get();
}

void MainController::Created()
{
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
}

void MainController::Update()
{
	if(screenSize != Graphics::ScreenSize())
		MeasureScreen();
	mainTimer.Tick(Clock::RealTime());
	QualityManager::Update(Clock::RealDelta());
	UpdateBackKey();
}

void MainController::MeasureScreen()
{
	screenSize = Graphics::ScreenSize();
	const vec2 size = screenSize;
	Device::InitDeviceData({.size = size, .safeArea = {0.f, 0.f, size.x, size.y}});
}

void MainController::UpdateBackKey()
{
	if(!Input::IsBackHeld() || Clock::RealTime() - lastBackButtonTime <= BACK_KEY_PAUSE)
		return;
	lastBackButtonTime = Clock::RealTime();
	EventManager::PhysicalBackButtonPressed();
}
