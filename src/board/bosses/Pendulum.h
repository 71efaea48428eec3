#pragma once

#include "engine/scene/Describe.h"

// Hangs on a chain from something that moves, and swings behind it.
class Pendulum : public Component {
public:
	static void Describe(Description<Pendulum> &d) { d.Field("length", &Pendulum::length); }

protected:
	void FirstFrame() override;
	void LateUpdate() override;

private:
	float length = 1.f;
	// Of the weight, in the world.
	vec2 place{0.f}, speed{0.f};
};
