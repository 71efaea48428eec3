/*
 * Turns touches into presses: a touch that starts on the button puts it down, sliding off or a
 * call to Release can cancel it, and ending over the button completes it. For a completed press,
 * the button's own reaction runs first, then the listeners of the shared event, then the
 * receiver's method, found by name. Pressing, letting go and attraction share one scale animation.
 * The collider is refitted as the press begins and ends, to make up for the smaller scale.
 */
#include "ui/Button.h"

#include "engine/base/Log.h"
#include "engine/render/SpriteRenderer.h"
#include "stagecraft/SoundManager.h"
#include "ui/Scroller.h"

void Button::Describe(Description<Button> &d)
{
	d.Field("isActive", &Button::SetActive);
	d.Field("isDisabled", &Button::isDisabled);
	d.Field("isSwipeOut", &Button::isSwipeOut);
	d.Field("scaleAnimation", &Button::scaleAnimation);
	d.Field("scaleAnimationRatio", &Button::scaleAnimationRatio);
	d.Field("attraction", &Button::isAttractionAnimEnabled);
	d.Field("touchSize", &Button::touchSize);
	d.Field("touchScale", &Button::touchScale);
	d.Field("downSoundName", &Button::downSoundName);
	d.Field("upSoundName", &Button::upSoundName);
	d.Optional("receiverObject", &Button::receiverObject);
	d.Field("downMethodName", &Button::downMethodName);
	d.Field("upMethodName", &Button::upMethodName);
	d.Field("messageMode", &Button::messageMode);
	d.Field("interaction", &Button::interaction);
}

void Button::Created()
{
	oScale = Owner().Scale();
	collider = Owner().Get<Collider>();
	// A touch size from the description comes first, then that of an existing collider, then the
	// sprite's.
	if(collider && touchSize == vec2(0.f))
		touchSize = collider->size;
	if(!collider)
		collider = Owner().Add<Collider>();
	// From world size back to the button's own units: 2 wide at a scale of .5 gives 4. The lower
	// bound keeps a scale of zero from dividing by zero.
	if(touchSize == vec2(0.f))
		touchSize = vec2(size()) / glm::max(vec2(Owner().WorldScale()), 1e-4f);
	FitCollider();
	collider->SetEnabled(_isActive);
}

void Button::Enabled()
{
	Listen(Input::TouchStarted, &Button::OnTouchStart);
	Listen(Input::TouchHeld, &Button::OnTouchHeld);
	Listen(Input::TouchEnded, &Button::OnTouchUp);
	if(isAttractionAnimEnabled)
		SetAttractionAnimation(true);
}

void Button::Update()
{
	if(state == ButtonState::Up)
		state = ButtonState::None;
}

void Button::Disabled()
{
	isHeld = false;
	// Cleared before FitCollider, which would otherwise still widen the area for a press.
	state = ButtonState::None;
	scaling.Stop();
	Owner().SetScale(oScale);
	FitCollider();
}

void Button::SetActive(bool active)
{
	if(_isActive == active)
		return;
	_isActive = active;
	// The description can set this before Created has found the collider; Created then applies it.
	if(collider)
		collider->SetEnabled(active);
	Release();
}

void Button::Release()
{
	isHeld = false;
	if(state != ButtonState::Down)
		return;
	// Cleared first, since ScaleBack refits the collider by this state.
	state = ButtonState::None;
	OnButtonUp(false);
}

vec3 Button::size() const
{
	const SpriteRenderer *sprite = Owner().Get<SpriteRenderer>();
	return sprite ? sprite->WorldBounds().Size() : vec3(0.f);
}

void Button::SetScale(float scale)
{
	oScale = {scale, scale, 1.f};
	Owner().SetScale(oScale);
}

void Button::SetTouchSize(vec2 value)
{
	touchSize = value;
	FitCollider();
}

void Button::FitCollider()
{
	if(!collider)
		return;
	// While it is pressed, the button shrinks under the finger, but not the area that the finger may not leave.
	const bool isShrunk = state == ButtonState::Down && scaleAnimation;
	const vec2 area = touchSize * touchScale;
	// At a ratio of .9, an area 1.8 wide becomes 2, and the shrunken scale brings it back to 1.8.
	collider->size = vec3(isShrunk ? area / scaleAnimationRatio : area, .01f);
	collider->Rebuild();
}

bool Button::IsUnder(const Touch &touch) const
{
	return Input::ObjectAt(touch.position) == &Owner();
}

void Button::OnTouchStart(const Touch &touch)
{
	if(!_isActive || isDisabled || touch.picked.Get() != &Owner())
		return;
	// A finger catches a list that moves, and presses nothing in it.
	if(const Scroller *list = Owner().GetAbove<Scroller>(); list && list->isScrolling())
		return;
	state = ButtonState::Down;
	isHeld = true;
	OnButtonDown();
	RaiseEvent(On_ButtonDown, downMethodName);
}

void Button::OnTouchHeld(const Touch &touch)
{
	if(!_isActive || isDisabled || !isHeld || !isSwipeOut || IsUnder(touch))
		return;
	// Once it has slid off, the touch stays cancelled, even if it returns.
	isHeld = false;
	state = ButtonState::None;
	OnButtonSwipeOut();
}

void Button::OnTouchUp(const Touch &touch)
{
	if(!isHeld)
		return;
	// With isSwipeOut off, the finger may wander; the place of release decides.
	const bool isPressed = IsUnder(touch);
	isHeld = false;
	state = ButtonState::Up;
	if(!isPressed)
		return ScaleBack(.1f, Ease::OutSine);
	OnButtonUp(true);
	RaiseEvent(On_ButtonUp, upMethodName);
}

void Button::RaiseEvent(const Event<Button *> &event, const std::string &method)
{
	if(interaction == InteractionType::Include)
		return;
	// A listener may destroy the button, so its members are touched again only if it still lives.
	const Ref<Button> self = this;
	event.Raise(this);
	if(self)
		TellReceiver(method);
}

void Button::TellReceiver(const std::string &method)
{
	if(receiverObject) {
		// The list is complete before anyone is told, as a method may destroy or move objects.
		std::vector<Ref<Object>> receivers{receiverObject};
		if(messageMode == Broadcast::SendMessageUpwards)
			for(Object *above = receiverObject->Parent(); above; above = above->Parent())
				receivers.emplace_back(above);
		// The list grows while it is walked, which reaches all levels: A with children B and C,
		// and D under B, gives A, B, C, D. Indices stay valid when the vector moves its storage;
		// iterators would not.
		if(messageMode == Broadcast::BroadcastMessage)
			for(size_t i = 0; i < receivers.size(); ++i)
				for(Object *below : receivers[i]->Children())
					receivers.emplace_back(below);
		const Ref<Button> self = this;
		for(const Ref<Object> &receiver : receivers)
			if(self && receiver)
				receiver->Send(method, this);
		return;
	}
	// Begins at the button itself and stops at the first object that takes the message.
	for(Object *above = &Owner(); above; above = above->Parent())
		if(above->Send(method, this))
			return;
	// Only the release is reported; nobody needs to have a down method.
	if(method == upMethodName)
		Log::Error("Button : " + buttonName() + " : you must setup receiver gameobject");
}

void Button::ReportUnknown() const
{
	Log::Error("Nobody knows what the button \"" + buttonName() + "\" is for");
}

void Button::PlaySound(const std::string &name) const
{
	if(SoundManager *sounds = SoundManager::Instance(); sounds && !name.empty())
		sounds->Play(name);
}

void Button::OnButtonDown()
{
	PlaySound(downSoundName);
	if(!scaleAnimation)
		return;
	FitCollider();
	const vec3 pressed = oScale * vec3(scaleAnimationRatio, scaleAnimationRatio, 1.f);
	// Sequences begin with the next frame, but the finger must feel this one.
	Owner().SetScale(glm::mix(oScale, pressed, .2f));
	scaling = Sequence(this).To(ScaleOf(Owner()), pressed, .1f).Ease(Ease::InSine);
}

void Button::OnButtonUp(bool byTouch)
{
	if(byTouch)
		PlaySound(upSoundName);
	ScaleBack(.35f, Ease::OutBounce);
}

void Button::OnButtonSwipeOut()
{
	ScaleBack(.1f, Ease::OutSine);
}

void Button::ScaleBack(float seconds, float (*ease)(float))
{
	if(!scaleAnimation)
		return;
	FitCollider();
	// The press took over the animation, so the breathing has to be started again.
	scaling = Sequence(this).To(ScaleOf(Owner()), oScale, seconds).Ease(ease).Then([this] {
		if(isAttractionAnimEnabled)
			SetAttractionAnimation(true);
	});
}

void Button::SetAttractionAnimation(bool enabled)
{
	isAttractionAnimEnabled = enabled;
	// Enabled starts it once the button is live.
	if(!IsLive())
		return;
	if(enabled)
		scaling = Sequence(this)
					  .To(ScaleOf(Owner()), oScale * vec3(1.0175f, 1.0175f, 1.f), .75f)
					  .Ease(Ease::InOutSine)
					  .Loop(-1, Sequence::Repeat::BackAndForth);
	else
		scaling = Sequence(this).To(ScaleOf(Owner()), oScale, .2f).Ease(Ease::OutQuad);
}
