#pragma once

#include "board/Star.h"
#include "engine/render/SpriteRenderer.h"

// The ice around a frozen star. Near its end it cracks and trembles, then it bursts and lets the star go. A star that
// is knocked off in its ice stays in it, and none thaws after its stage has ended.
class PowerUpIceBlock : public Component {
public:
	static void Describe(Description<PowerUpIceBlock> &d);

	void Init(Star &aStar, float aDuration);

	// The ice, and the cracks that appear in it one after another.
	Ref<SpriteRenderer> ice;
	std::vector<Ref<Object>> cracks;

protected:
	void Enabled() override;
	void LateUpdate() override;

private:
	void Crack(float progress);
	void Burst();

	Ref<Star> star;
	float duration = 0.f;
	float time = 0.f;
	bool thaws = true;
	bool isCracking = false;
};
