#pragma once

#include "engine/scene/Describe.h"

// A picture that always covers the whole screen, whatever its shape.
class Background : public Component {
public:
	static void Describe(Description<Background> &d);

	// How much larger than needed the picture is shown, so that it can move.
	void SetScaleFactor(float value);
	float GetScaleFactor() const { return scaleFactor; }

protected:
	void Created() override;

private:
	vec2 size{692.f, 1024.f}; // pixels
	float scaleFactor = 1.f;
};
