/*
 * Places its owner on a circle around the world's vertical axis and turns it towards the origin.
 */
#include "stagecraft/CameraRotater.h"

#include "engine/scene/Object.h"

void CameraRotater::Describe(Description<CameraRotater> &d)
{
	d.Field("maxAngleX", &CameraRotater::maxAngleX);
	d.Field("camWorldPosition", &CameraRotater::camWorldPosition);
}

void CameraRotater::Rotate(float ratioX)
{
	const vec3 up(0.f, 1.f, 0.f);
	// Each call starts from the stored position, so calls don't add up: a ratio of 0.5 turns it by
	// 12.5 of 25 degrees.
	const vec3 position = glm::angleAxis(glm::radians(maxAngleX * ratioX), up) * camWorldPosition;
	Owner().SetWorldPosition(position);
	Owner().SetWorldRotation(glm::quatLookAtLH(glm::normalize(-position), up));
}
