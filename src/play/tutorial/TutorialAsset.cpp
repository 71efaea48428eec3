/*
 * Fades the pictures below its owner in when it is enabled and out on Hide, which a positive
 * duration calls by itself.
 */
#include "play/tutorial/TutorialAsset.h"

#include "engine/render/Renderer.h"
#include "engine/scene/Animator.h"
#include "engine/scene/Sequence.h"

namespace {

constexpr float SHOW_TIME = .3f, HIDE_TIME = .2f;

}

void TutorialAsset::Describe(Description<TutorialAsset> &d)
{
	d.Field("duration", &TutorialAsset::duration);
}

void TutorialAsset::Enabled()
{
	if(duration > 0.f)
		Sequence(this).Wait(duration).Then([this] { Hide(); });
	for(Renderer *picture : Owner().GetAllBelow<Renderer>()) {
		// Kept before alpha is cleared, so that a picture meant to be half transparent fades in to
		// just that.
		const Color full = picture->color;
		picture->color.a = 0.f;
		Sequence(this).To(Field(*picture, &Renderer::color), full, SHOW_TIME);
	}
}

void TutorialAsset::Hide()
{
	for(Animator *story : Owner().GetAllBelow<Animator>())
		story->Stop();
	for(Renderer *picture : Owner().GetAllBelow<Renderer>())
		Sequence(this).To(Field(*picture, &Renderer::color), Color(vec3(picture->color), 0.f), HIDE_TIME);
	// The fades run side by side, so one HIDE_TIME covers them all.
	Sequence(this).Wait(HIDE_TIME).Then([this] { Destroy(); });
}
