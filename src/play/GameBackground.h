#pragma once

#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Sequence.h"
#include "stagecraft/Shake.h"

// The valley behind the board. It shifts with the tilt of the device, shakes with the board, and can darken.
class GameBackground : public Component {
public:
	static void Describe(Description<GameBackground> &d);

	void SetPicture(std::shared_ptr<const Sprite> picture) { content->SetSprite(std::move(picture)); }
	// -1..1.
	void Pan(float ratio);
	// Turn about its upright middle.
	void Rotate(float ratio);
	void Shake(float magnitude, float time, float maxMagnitudeTime, bool useUnscaledTime);
	// Darken by a share, or bring the light back.
	void FadeToBlack(float amount, float time, float delay);
	void FadeToWhite(float time, float delay) { FadeToBlack(0.f, time, delay); }
	// Light and still at once.
	void Reset();

protected:
	void Created() override;
	void Enabled() override;

private:
	Ref<SpriteRenderer> content;
	Ref<::Shake> shake;
	Sequence fading;
};
