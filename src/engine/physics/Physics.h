#pragma once

#include <vector>

#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

class Camera;

// Moves the bodies, and finds what lies under the finger.
class Physics {
public:
	// Let so many game seconds pass. The application does it for each World::PhysicsStep.
	static void Step(float seconds);
	// The touchable collider that is nearest to the camera under a pixel, on a layer that it shows, or none.
	static Collider *Pick(const Camera &camera, vec2 screen);
	static const std::vector<Collider *> &LiveColliders();
};

// Make Collider and Body known to templates, and the element "collider".
void RegisterPhysics();
