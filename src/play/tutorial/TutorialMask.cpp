/*
 * Darkens the screen around a round hole and clears it again. Show runs the closing hole and the
 * fade side by side; Hide fades out, then destroys.
 */
#include "play/tutorial/TutorialMask.h"

#include "core/Device.h"
#include "engine/scene/Sequence.h"

namespace {

constexpr float APPEAR_TIME = .25f, CLOSE_IN_TIME = .4f, MASK_HIDE_TIME = .2f;

}

void TutorialMask::Describe(Description<TutorialMask> &d)
{
	d.Field("darkness", &TutorialMask::darkness);
	d.Field("rim", &TutorialMask::rim);
}

void TutorialMask::Show(vec2 place, float holeSize, float opacity)
{
	// The hole is one unit wide at scale 1. At first the whole screen fits into it.
	Owner().SetScale(1.25f * Device::orthoScreenHeight());
	Sequence(this).To(ScaleOf(Owner()), vec3(holeSize), CLOSE_IN_TIME).Ease(Ease::OutSine);
	Sequence(this).To(PositionOf(Owner()), vec3(place, Owner().Position().z), CLOSE_IN_TIME).Ease(Ease::OutSine);
	// Both parts start invisible, so the fade rises from 0 to the wanted opacity.
	darkness->color.a = rim->color.a = 0.f;
	Fade(opacity, APPEAR_TIME);
}

void TutorialMask::Hide()
{
	Fade(0.f, MASK_HIDE_TIME);
	// The wait equals the fade, so nothing vanishes while still dark.
	Sequence(this).Wait(MASK_HIDE_TIME).Then([this] { Destroy(); });
}

void TutorialMask::Fade(float opacity, float seconds)
{
	// Only alpha moves; each part keeps its own tint.
	for(const Ref<Renderer> &part : {darkness, rim})
		Sequence(this).To(Field(*part, &Renderer::color), Color(vec3(part->color), opacity), seconds);
}
