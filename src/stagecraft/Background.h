#pragma once

#include "engine/scene/Describe.h"

// A picture that always covers the whole screen, whatever its shape and however the camera sees it.
class Background : public Component {
public:
	static void Describe(Description<Background> &d);

protected:
	void FirstFrame() override { Fit(); }
	void LateUpdate() override { Fit(); }

private:
	void Fit();

	vec2 size{692.f, 1024.f}; // pixels
	// How much larger than needed the picture is shown, so that it can move.
	float scaleFactor = 1.f;
};
