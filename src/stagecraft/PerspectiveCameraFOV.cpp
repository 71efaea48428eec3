/*
 * Sets the camera's field of view from the device's content scale, on enabling and whenever the
 * screen changes.
 */
#include "stagecraft/PerspectiveCameraFOV.h"

#include "core/Device.h"
#include "core/EventManager.h"
#include "engine/render/Camera.h"
#include "engine/scene/Object.h"

void PerspectiveCameraFOV::Enabled()
{
	Listen(EventManager::OnScreenChanged, &PerspectiveCameraFOV::Fit);
	Fit();
}

void PerspectiveCameraFOV::Fit()
{
	constexpr float DEGREES = 60.f;
	// A scale of 0.8 gives 75 degrees.
	if(Camera *camera = Owner().Get<Camera>())
		camera->fieldOfView = DEGREES / Device::contentScale();
}
