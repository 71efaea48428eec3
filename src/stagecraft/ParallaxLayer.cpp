/*
 * Shifts its owner against the given ratios, from where it stood when created.
 */
#include "stagecraft/ParallaxLayer.h"

#include "engine/scene/Object.h"

void ParallaxLayer::Describe(Description<ParallaxLayer> &d)
{
	d.Field("panFactor", &ParallaxLayer::panFactor);
}

void ParallaxLayer::Created()
{
	startPosition = Owner().WorldPosition();
}

void ParallaxLayer::Pan(float xRatio, float yRatio)
{
	// Measured from the start, so calls don't add up.
	Owner().SetWorldPosition(startPosition - vec3(panFactor * vec2(xRatio, yRatio), 0.f));
}
