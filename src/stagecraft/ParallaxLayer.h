#pragma once

#include "engine/scene/Describe.h"

// A layer of scenery that shifts as the viewer tilts the device; near layers shift more than far ones.
class ParallaxLayer : public Component {
public:
	static void Describe(Description<ParallaxLayer> &d);

	// -1..1 on each axis.
	void Pan(float xRatio, float yRatio);

protected:
	void Created() override;

private:
	vec2 panFactor{0.f}; // units
	vec3 startPosition{0.f};
};
