#pragma once

#include "engine/scene/Describe.h"

// One of the ribbons that sweep over the screen when a level is won. It trails behind its front end and flutters.
class LevelCompleteFlag : public Component {
public:
	// Start there, slanted by so many degrees. Ribbons that rise go to the left, those that fall to the right.
	void Init(vec3 position, float angle);
	void Move(float distance);

private:
	vec2 direction{0.f};
};
