#pragma once

#include "engine/render/SpriteRenderer.h"

// A sheet of light over the whole screen, game and menus alike: it flashes when the player is hurt. It keeps to real
// time.
class CameraFade : public Component {
public:
	// Cover the screen up to this opacity.
	void FadeTo(float amount, float duration);
	// Flash: cover the screen at once, then clear it.
	void FadeFrom(float amount, float duration);

protected:
	void Created() override;

private:
	void Fade(float amount, float duration);

	Ref<SpriteRenderer> overlay;
};
