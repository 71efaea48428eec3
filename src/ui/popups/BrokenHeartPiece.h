#pragma once

#include "engine/scene/Describe.h"

// Half of a sliced heart. It flies off, tumbles and ends below the screen.
class BrokenHeartPiece : public Component {
public:
	// Units and degrees a second.
	void StartAnimation(vec3 force, float torque);

protected:
	void Created() override { SetEnabled(false); }
	void Update() override;

private:
	vec3 velocity{0.f};
	float rotationSpeed = 0.f;
};
