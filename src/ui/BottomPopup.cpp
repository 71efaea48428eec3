/*
 * Slides a strip between a place at the lower edge and one below the screen. It starts below with
 * its buttons off; Show moves it but leaves them as they are, so they are turned on separately
 * with ChangeButtonStatus. Close turns them off at once, even when the slide is delayed.
 */
#include "ui/BottomPopup.h"

#include "core/Device.h"
#include "ui/Button.h"

void BottomPopup::Created()
{
	const float edge = -Device::orthoScreenHeight() / 2.f;
	appearPos = disappearPos = Owner().Position();
	// With the edge at -5 and no margin, it rests at -4.375 and hides at -6.595.
	appearPos.y = edge + bgHeight / 2.f - .22f + Device::screenMargin().bottom;
	disappearPos.y = edge - bgHeight / 2.f - .75f;
	Owner().SetPosition(disappearPos);
	ChangeButtonStatus(false);
}

void BottomPopup::Show(bool withAnimation)
{
	moving = Sequence(this).To(YOf(Owner()), appearPos.y, withAnimation ? .4f : 0.f).Ease(Ease::OutExpo);
}

void BottomPopup::Close(bool destroy, bool withAnimation, float delay)
{
	destroyWhenClosed = destroy;
	ChangeButtonStatus(false);
	// Without animation, the delay is ignored.
	if(!withAnimation)
		return Exit();
	moving =
		Sequence(this).To(YOf(Owner()), disappearPos.y, .25f).Delay(delay).Ease(Ease::InSine).Then([this] { Exit(); });
}

void BottomPopup::Exit()
{
	if(destroyWhenClosed)
		return Destroy();
	moving.Stop();
	Owner().SetPosition({disappearPos.x, disappearPos.y, Owner().Position().z});
}

void BottomPopup::ChangeButtonStatus(bool enable)
{
	if(buttonsEnabled == enable)
		return;
	buttonsEnabled = enable;
	for(Button *button : Owner().GetAllBelow<Button>())
		button->SetActive(enable);
	OnButtonStatusChanged(enable);
}
