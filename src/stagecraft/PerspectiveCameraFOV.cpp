#include "stagecraft/PerspectiveCameraFOV.h"

#include "core/Device.h"
#include "engine/render/Camera.h"
#include "engine/scene/Object.h"

void PerspectiveCameraFOV::Created()
{
	constexpr float DEGREES = 60.f;
	Camera *camera = Owner().Get<Camera>();
	if(camera && Device::contentScale() < 1.f)
		camera->fieldOfView = DEGREES / Device::contentScale();
}
