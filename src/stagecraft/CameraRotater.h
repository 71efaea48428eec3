#pragma once

#include "engine/scene/Describe.h"

// Swings a camera around the middle of the scene, which it keeps looking at.
class CameraRotater : public Component {
public:
	static void Describe(Description<CameraRotater> &d);

	// -1..1; at 1 the camera stands as far to the left as it goes.
	void Rotate(float ratioX);

private:
	float maxAngleX = 25.f;
	vec3 camWorldPosition{0.f, 0.f, -10.f};
};
