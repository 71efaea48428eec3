/*
 * Fades a black sheet over the screen and runs a loader on top, both after the same delay. Show
 * and Hide are guarded by one flag, so a repeated call does nothing. Hiding ends in the
 * destruction of the component, after the receiver has been told.
 */
#include "ui/WaitIndicator.h"

#include "core/Device.h"

// Waits that are shorter than this show nothing.
constexpr float PATIENCE = .5f;

void WaitIndicator::Describe(Description<WaitIndicator> &d)
{
	d.Field("backgroundAlpha", &WaitIndicator::backgroundAlpha);
	d.Field("backgroundRenderer", &WaitIndicator::backgroundRenderer);
	d.Field("loaderAnimation", &WaitIndicator::loaderAnimation);
}

void WaitIndicator::Created()
{
	backgroundRenderer->size = {Device::orthoScreenWidth(), Device::orthoScreenHeight()};
	backgroundRenderer->color = {0.f, 0.f, 0.f, 0.f};
}

void WaitIndicator::Show()
{
	if(isShown)
		return;
	isShown = true;
	FadeTo(backgroundAlpha, PATIENCE);
	loaderAnimation->Show(PATIENCE);
	// Sent at once, before the delay is over and anything can be seen.
	Tell("OnWaitIndicatorWillVisible");
}

void WaitIndicator::Hide()
{
	if(!isShown)
		return;
	isShown = false;
	loaderAnimation->Hide(true);
	FadeTo(0.f, 0.f);
	fading.Then([this] {
		Tell("OnWaitIndicatorInvisible");
		Destroy();
	});
}

void WaitIndicator::FadeTo(float alpha, float delay)
{
	// Drops a fade that still waits for its delay, so a Hide within that time keeps the screen
	// from darkening.
	fading.Stop();
	fading = Sequence(this)
				 .To(Field(*backgroundRenderer, &SpriteRenderer::color), Color(0.f, 0.f, 0.f, alpha), .15f)
				 .Delay(delay);
}

void WaitIndicator::Tell(const char *method)
{
	if(receiverObject)
		receiverObject->Send(method);
}
