#pragma once

#include "engine/scene/Describe.h"

// Two pods that circle each other in the air, with a spark between them. The lower one is nearer and looks larger.
class AirElectricityAnimation : public Component {
public:
	static void Describe(Description<AirElectricityAnimation> &d);

protected:
	void Update() override;

private:
	// The first pod's place on the ellipse, in degrees, and how fast it goes round in a second.
	float podAngle = 0.f;
	float podSpeed = 180.f;
	vec2 podRadius{.5f, .15f};
	std::vector<Ref<Object>> pods;
	// Lies along the x axis, one unit long.
	Ref<Object> electricity;
};
