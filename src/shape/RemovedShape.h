#pragma once

#include "engine/physics/Body.h"
#include "shape/DynamicShape.h"

// A piece that was slashed off the board. It falls and tumbles, and is gone once it has left the screen.
class RemovedShape : public DynamicShape {
public:
	// Become the piece that the board's last cut took off; it begins where the board is.
	void Init(std::vector<ShapePoint> points, DynamicShape &board);

	// Switch the collider on or off, and back after some seconds of real time; 0 is for good.
	void EnableCollider(bool enable, float duration = 0.f);
	// Fade to half transparent, in materials that can.
	void BecomeGhost(const Materials &transparentMaterials);

	Body &GetBody() const { return *body; }

private:
	Ref<Body> body;
	bool isGhost = false;
};
