#pragma once

#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Sequence.h"
#include "ui/LoaderAnimation.h"

// Darkens the whole screen and shows the loader while the player has to wait, as for a purchase. Short waits show
// nothing. It ends when it is hidden.
class WaitIndicator : public Component {
public:
	static void Describe(Description<WaitIndicator> &d);

	void Show();
	void Hide();
	// Told of it by "OnWaitIndicatorWillVisible" and "OnWaitIndicatorInvisible", if it has these methods.
	Ref<Object> receiverObject;

protected:
	void Created() override;

private:
	void FadeTo(float alpha, float delay);
	void Tell(const char *method);

	bool isShown = false;
	float backgroundAlpha = .8f;
	Ref<SpriteRenderer> backgroundRenderer;
	Ref<LoaderAnimation> loaderAnimation;
	Sequence fading;
};
