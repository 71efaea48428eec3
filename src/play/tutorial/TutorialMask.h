#pragma once

#include "engine/render/Renderer.h"

// Darkness over the whole screen with a round hole, through which the player sees what matters now.
class TutorialMask : public Component {
public:
	static void Describe(Description<TutorialMask> &d);

	// Darken the screen, 0..1, while a hole closes in on the place until it has that diameter.
	void Show(vec2 place, float holeSize, float darkness);
	// Clear up and be gone.
	void Hide();

private:
	void Fade(float opacity, float seconds);

	Ref<Renderer> darkness, rim;
};
