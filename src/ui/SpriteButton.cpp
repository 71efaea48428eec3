/*
 * Turns touches into presses of one picture and shows its condition by sprite or colour. isHeld
 * says whether a finger has it, and state tells those who ask: Down at a press, Up from the
 * release until the next Update, then None. Press and OnTouchUp report through Raise; sliding off
 * ends a press without a report. ShowActivity draws the active or inactive look and does nothing
 * until Created has found the renderer.
 */
#include "ui/SpriteButton.h"

#include "engine/base/Log.h"

void SpriteButton::Describe(Description<SpriteButton> &d)
{
	d.Field("isActive", &SpriteButton::SetActive);
	d.Field("isSwipeIn", &SpriteButton::isSwipeIn);
	d.Field("isSwipeOut", &SpriteButton::isSwipeOut);
	d.Field("useSpriteForDeactive", &SpriteButton::useSpriteForDeactive);
	d.Field("transparentWhenDeactive", &SpriteButton::transparentWhenDeactive);
	d.Field("changeSprite", &SpriteButton::changeSprite);
	d.Field("normalSprite", &SpriteButton::normalSprite);
	d.Field("activeSprite", &SpriteButton::activeSprite);
	d.Field("deactiveSprite", &SpriteButton::deactiveSprite);
	d.Field("normalSpriteColor", &SpriteButton::normalSpriteColor);
	d.Field("activeSpriteColor", &SpriteButton::activeSpriteColor);
	d.Field("deactiveSpriteColor", &SpriteButton::deactiveSpriteColor);
	d.Optional("receiverObject", &SpriteButton::receiverObject);
	d.Field("downMethodName", &SpriteButton::downMethodName);
	d.Field("upMethodName", &SpriteButton::upMethodName);
}

void SpriteButton::Created()
{
	spriteRenderer = Owner().Get<SpriteRenderer>();
	if(!spriteRenderer)
		spriteRenderer = Owner().Add<SpriteRenderer>();
	if(!normalSprite.empty())
		spriteRenderer->SetSprite(normalSprite);
	if(!Owner().Get<Collider>()) {
		Collider &collider = Owner().Add<Collider>();
		// The bounds are in world units, so they are divided by the scale to get the object's own:
		// 3 units at scale 1.5 give 2. The lower limit keeps a scale of 0 from dividing by zero.
		collider.size = {
			vec2(spriteRenderer->WorldBounds().Size()) / glm::max(vec2(Owner().WorldScale()), 1e-4f), .01f};
		collider.Rebuild();
	}
	ShowActivity();
}

void SpriteButton::Enabled()
{
	Listen(Input::TouchStarted, &SpriteButton::OnTouchStart);
	Listen(Input::TouchHeld, &SpriteButton::OnTouchHeld);
	Listen(Input::TouchEnded, &SpriteButton::OnTouchUp);
}

void SpriteButton::Update()
{
	if(state == ButtonState::Up)
		state = ButtonState::None;
}

void SpriteButton::Disabled()
{
	// The press is dropped here, so a finger lifted afterwards raises nothing.
	isHeld = false;
	state = ButtonState::None;
}

void SpriteButton::SetActive(bool active)
{
	if(std::exchange(_isActive, active) != active)
		ShowActivity();
}

void SpriteButton::ShowActivity()
{
	if(!spriteRenderer)
		return;
	if(useSpriteForDeactive)
		return _isActive ? ChangeSprite(normalSprite, normalSpriteColor)
						 : ChangeSprite(deactiveSprite, deactiveSpriteColor);
	// A copy, so that halving the opacity leaves normalSpriteColor whole for the next time.
	Color color = normalSpriteColor;
	if(!_isActive && transparentWhenDeactive)
		color.a /= 2.f;
	spriteRenderer->color = color;
}

void SpriteButton::SetNormalSprite(const std::string &sprite)
{
	normalSprite = sprite;
	if(_isActive)
		ChangeSprite(normalSprite, normalSpriteColor);
}

void SpriteButton::SetDeactiveSprite(const std::string &sprite)
{
	deactiveSprite = sprite;
	if(!_isActive)
		ShowActivity();
}

void SpriteButton::SetNormalSpriteColor(Color color)
{
	normalSpriteColor = color;
	ShowActivity();
}

void SpriteButton::SetDeactiveSpriteColor(Color color)
{
	deactiveSpriteColor = color;
	ShowActivity();
}

void SpriteButton::ChangeSprite(const std::string &sprite, Color color)
{
	if(sprite.empty())
		return;
	spriteRenderer->SetSprite(sprite);
	spriteRenderer->color = color;
}

void SpriteButton::OnTouchStart(const Touch &touch)
{
	if(_isActive && touch.picked.Get() == &Owner())
		Press();
}

void SpriteButton::OnTouchHeld(const Touch &touch)
{
	// Leaves before the search under the finger unless a slide can matter.
	if(!_isActive || !(isSwipeIn || (isHeld && isSwipeOut)))
		return;
	const bool isOver = IsUnder(touch);
	// With isHeld cleared, lifting the finger elsewhere raises no On_ButtonUp. Where isSwipeIn is
	// set too, coming back presses again.
	if(isHeld && isSwipeOut && !isOver) {
		isHeld = false;
		state = ButtonState::None;
		Rest();
	} else if(isSwipeIn && isOver) {
		// Runs on each held touch over the picture, so On_ButtonDown repeats while the finger
		// stays.
		Press();
	}
}

void SpriteButton::OnTouchUp(const Touch &touch)
{
	if(!std::exchange(isHeld, false))
		return;
	state = ButtonState::Up;
	Rest();
	// A release outside the picture, or after it was made inactive, still ends the press but
	// raises nothing.
	if(_isActive && IsUnder(touch))
		Raise(On_ButtonUp, upMethodName);
}

void SpriteButton::Press()
{
	// Both are set before Raise, so that listeners find the button already down.
	isHeld = true;
	state = ButtonState::Down;
	if(changeSprite)
		ChangeSprite(activeSprite, activeSpriteColor);
	Raise(On_ButtonDown, downMethodName);
}

void SpriteButton::Rest()
{
	if(changeSprite)
		ChangeSprite(normalSprite, normalSpriteColor);
}

void SpriteButton::Raise(Event<SpriteButton *> &event, const std::string &method)
{
	event.Raise(this);
	if(receiverObject)
		receiverObject->Send(method, this);
}
