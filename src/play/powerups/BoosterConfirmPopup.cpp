/*
 * Slides a panel with two buttons in from below the screen and back out. Show and Hide set
 * _isVisible first and then start a slide, which at its end switches the object on or off by that
 * flag. A press is passed on through onOk or onCancel, which the owner must have set.
 */
#include "play/powerups/BoosterConfirmPopup.h"

#include <algorithm>

#include "core/Device.h"
#include "engine/base/Clock.h"

namespace {

constexpr float HEIGHT = 1.69f;
// From the lower edge of the screen to its middle.
constexpr float RISE = .58f;

}

void BoosterConfirmPopup::Describe(Description<BoosterConfirmPopup> &d)
{
	d.Field("bg", &BoosterConfirmPopup::bg);
	d.Field("icon", &BoosterConfirmPopup::icon);
	d.Field("buttonOk", &BoosterConfirmPopup::buttonOk);
	d.Field("buttonCancel", &BoosterConfirmPopup::buttonCancel);
	d.Method("On_ButtonUp", &BoosterConfirmPopup::On_ButtonUp);
}

void BoosterConfirmPopup::Created()
{
	// Just out of sight: on a screen 10 high the middle lies at -5.845, and the upper edge of the
	// panel at -5.
	Owner().SetPosition(vec3(0.f, -(Device::orthoScreenHeight() + HEIGHT) * .5f, Owner().Position().z));
	Owner().SetActive(false);
}

void BoosterConfirmPopup::SetWidth(float width)
{
	bg->size = vec2(width, bg->ShownSize().y);
	// Each button takes 2.2 * scale, and .4 of the room left goes to the icon's side. With a width
	// of 6 and halfIcon of .5, x is .5 + .12 + 1.1 = 1.72, leaving .12 inside and .18 outside.
	const float scale = std::min(width / 6.f, 1.f), halfIcon = icon->ShownSize().x * .5f;
	// The buttons stand a little nearer to the icon than to the ends.
	const float x = halfIcon + (width * .5f - halfIcon - 2.2f * scale) * .4f + 1.1f * scale;
	for(const auto &[button, side] : {std::pair(buttonCancel, -1.f), std::pair(buttonOk, 1.f)}) {
		button->Owner().SetPosition(vec3(side * x, 0.f, button->Owner().Position().z));
		button->SetScale(scale);
	}
	icon->Owner().SetScale(scale);
}

float BoosterConfirmPopup::Height() const
{
	return -Device::orthoScreenHeight() * .5f + Device::screenMargin().bottom + RISE;
}

vec2 BoosterConfirmPopup::OkPosition() const
{
	return vec2(buttonOk->Owner().Position().x, Height());
}

void BoosterConfirmPopup::Show(bool canCancel)
{
	// Set before the early return, so that a panel already shown can change whether it may be
	// cancelled.
	buttonCancel->isDisabled = !canCancel;
	if(_isVisible)
		return;
	_isVisible = true;
	Owner().SetActive(true);
	// It may slide under the finger that pressed the booster.
	buttonOk->isDisabled = true;
	// A wait left from an earlier Show would free the OK button too soon.
	rest.Stop();
	rest = Sequence(this).Wait(Button::DOUBLE_TAP_TIME).Then([this] { buttonOk->isDisabled = false; });
	SlideTo(Height(), .3f, Ease::OutBack);
}

void BoosterConfirmPopup::Hide()
{
	if(!_isVisible)
		return;
	_isVisible = false;
	SlideTo(-(Device::orthoScreenHeight() + HEIGHT) * .5f, .3f, Ease::InBack);
}

void BoosterConfirmPopup::SlideTo(float height, float seconds, float (*ease)(float))
{
	// The flag is read when the slide ends, not when it starts. If Show comes during the slide
	// out, the end of that slide does not switch the panel off.
	Sequence(this).To(YOf(Owner()), height, seconds).Ease(ease).Then([this] { Owner().SetActive(_isVisible); });
}

void BoosterConfirmPopup::SetInputEnabled(bool enabled)
{
	// This is apart from isDisabled, so a Cancel button that Show has blocked stays blocked.
	buttonOk->SetActive(enabled);
	buttonCancel->SetActive(enabled);
}

bool BoosterConfirmPopup::wasJustPressed() const
{
	return Clock::RealTime() < pressTime + Button::DOUBLE_TAP_TIME;
}

void BoosterConfirmPopup::On_ButtonUp(Button *button)
{
	// A panel on its way out takes no second press.
	if(!_isVisible)
		return;
	// Noted before the callback, which hides the panel and may uncover a booster button.
	pressTime = Clock::RealTime();
	(button == buttonOk.Get() ? onOk : onCancel)();
}
