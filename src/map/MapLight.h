#pragma once

#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Sequence.h"

// A lamp of the map that burns at night. Now and then its flame flickers.
class MapLight : public Component {
public:
	static void Describe(Description<MapLight> &d);

	void Show(bool withAnimation, float delay);
	void Hide(bool withAnimation, float delay);

protected:
	void Created() override;

private:
	void FadeTo(float alpha, bool withAnimation, float delay);
	Routine Flicker();

	bool isFlickEnabled = true;
	// The least and the most: seconds of steady light, changes in a burst, and the brightness of each.
	vec2 delayBetweenFlicks{10.f, 30.f};
	vec2 flickCount{4.f, 9.f};
	vec2 flickAlpha{.75f, 1.f};
	Ref<SpriteRenderer> spriteRenderer;
	float brightness = 1.f; // the picture's own
	Sequence fading;
};
