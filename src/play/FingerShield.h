#pragma once

#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Sequence.h"

// A shimmer around the finger that slashes: as long as the player sees it, a shield will take the next hit.
class FingerShield : public Component {
public:
	static void Describe(Description<FingerShield> &d);

	// It comes with a slash and leaves with it, if the player has a shield at all.
	void Show();
	void Hide();

protected:
	void Enabled() override;

private:
	void FadeTo(float opacity);

	Ref<SpriteRenderer> bubble;
	Sequence fading;
	bool isOut = false;
	int shieldCount = 0;
};
