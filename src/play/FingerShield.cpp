/*
 * Fades a bubble in and out on Show and Hide, as long as the last shield count it heard of is
 * above zero.
 */
#include "play/FingerShield.h"

#include "core/EventManager.h"

namespace {

constexpr float OPACITY = .6f, FADE_TIME = .12f;

}

void FingerShield::Describe(Description<FingerShield> &d)
{
	d.Field("bubble", &FingerShield::bubble);
}

void FingerShield::Enabled()
{
	bubble->color.a = 0.f;
	Listen(EventManager::OnShieldCountChanged, [this](int count) {
		shieldCount = count;
		// Losing the last shield hides the bubble even in the middle of a slash.
		if(count == 0)
			Hide();
	});
}

void FingerShield::Show()
{
	if(!isOut && shieldCount > 0)
		FadeTo(OPACITY);
}

void FingerShield::Hide()
{
	if(isOut)
		FadeTo(0.f);
}

void FingerShield::FadeTo(float opacity)
{
	// Set when the fade starts, so a Show during a fade-out turns it round at once.
	isOut = opacity > 0.f;
	fading = Sequence(this);
	fading.To(Field(*bubble, &SpriteRenderer::color), Color(vec3(bubble->color), opacity), FADE_TIME);
}
