#pragma once

#include <functional>

#include "board/Star.h"
#include "engine/render/SpriteRenderer.h"

// A power-up on its way to the star that it will hit. It swells where it comes from, so that the player looks there,
// and then dives after the star.
class PowerUpThrow : public Component {
public:
	static void Describe(Description<PowerUpThrow> &d);

	// From a place of the overlay. Should the star be gone before, it goes on to where it last was.
	void Throw(const std::string &sprite, vec3 from, Star &star, std::function<void()> onHit);

	// Where something that the board's camera sees lies for the overlay's camera.
	static vec3 ToOverlay(vec3 place);

protected:
	void Enabled() override;

private:
	void Follow(float share);

	Ref<SpriteRenderer> icon;
	Ref<Star> target;
	vec3 start{0.f}, end{0.f};
};
