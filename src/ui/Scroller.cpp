/*
 * Moves a content object along one axis behind a ClipBox. A held finger becomes a drag after a
 * small distance, letting go starts a glide, and a glide that ends outside the range becomes a
 * spring back. Update runs the glide or the spring back and raises the start and stop events.
 * Movement passes through SetScroll, which limits the position, places the content and tells the
 * items whether they show.
 */
#include "ui/Scroller.h"

#include <cmath>

#include "core/Device.h"
#include "engine/base/Clock.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "ui/Button.h"

namespace {

// How far the finger may tremble on a button before it is a drag, in units.
constexpr float TREMBLE = .12f;
// Slower is standing still, and nearer is there.
constexpr float SLOW = .01f, NEAR = .01f;

// What is left of something that loses a share of itself in each of 60 frames a second.
float Left(float loss, float time)
{
	// The exponent makes the loss independent of the frame rate: with a loss of .1, 1/60 s leaves
	// .9 and 1/30 s leaves .81.
	return std::pow(1.f - loss, time * 60.f);
}

}

void Scroller::Describe(Description<Scroller> &d)
{
	d.Optional("mask", &Scroller::mask);
	d.Field("content", &Scroller::content);
	d.Field("isVertical", &Scroller::isVertical);
	d.Field("contentSize", &Scroller::_contentSize);
	d.Field("startPosition", &Scroller::startPosition);
	d.Field("friction", &Scroller::friction);
	d.Field("maxSpeed", &Scroller::maxSpeed);
	d.Field("offScreenMargin", &Scroller::offScreenMargin);
}

void Scroller::Created()
{
	if(!mask)
		mask = Owner().Get<ClipBox>();
	SetContentSize(_contentSize);
	// A vertical list begins at its lower end, a horizontal one at its upper: with a window of 4
	// and a content of 10 the ends are 2 and 8, or -8 and -2.
	const auto [begin, end] = isVertical ? std::pair(LowerEnd(), UpperEnd()) : std::pair(UpperEnd(), LowerEnd());
	SetScroll(glm::mix(begin, end, startPosition));
}

void Scroller::Enabled()
{
	Listen(Input::TouchStarted, &Scroller::OnTouchStart);
	Listen(Input::TouchHeld, &Scroller::OnTouchHeld);
	Listen(Input::TouchEnded, &Scroller::OnTouchEnd);
}

void Scroller::SetContentSize(float size)
{
	// At least the window's length, so that LowerEnd does not exceed UpperEnd, as std::clamp
	// requires.
	_contentSize = std::max(size, Length());
	const float nearest = std::clamp(_scrollPos, LowerEnd(), UpperEnd());
	if(_scrollPos == nearest)
		return;
	isGliding = isScrollBack = false;
	SetScroll(nearest);
}

float Scroller::LowerEnd() const
{
	return isVertical ? Length() / 2.f : Length() / 2.f - _contentSize;
}

float Scroller::UpperEnd() const
{
	return isVertical ? _contentSize - Length() / 2.f : -Length() / 2.f;
}

void Scroller::SetScroll(float pos)
{
	_scrollPos = std::clamp(pos, LowerEnd() - offScreenMargin, UpperEnd() + offScreenMargin);
	vec3 place = content->Position();
	(isVertical ? place.y : place.x) = _scrollPos;
	content->SetPosition(place);
	for(ScrollerItem *item : content->GetAllBelow<ScrollerItem>()) {
		const vec3 at = item->Owner().Position();
		// From the window's centre to the item's: in a window of 4, an item of size 1 shows up to
		// a distance of 2.5.
		const float distance = std::abs(_scrollPos + (isVertical ? at.y : at.x));
		item->SetVisible(distance <= (Length() + item->size) / 2.f);
	}
}

float Scroller::Along(vec2 pixels) const
{
	const float unitsPerPixel = Device::orthoScreenHeight() / float(Graphics::ScreenSize().y);
	return (isVertical ? pixels.y : pixels.x) * unitsPerPixel / Owner().WorldScale().x;
}

void Scroller::OnTouchStart(const Touch &touch)
{
	const vec3 place = Owner().ToLocal(Camera::Overlay().ScreenToWorld(vec3(touch.position, 10.f)));
	isTouched = inputEnabled && std::abs(place.x) <= mask->size.x / 2.f && std::abs(place.y) <= mask->size.y / 2.f;
	// A finger catches a list that glides.
	if(isTouched && (isGliding || isScrollBack))
		StartDrag();
}

void Scroller::OnTouchHeld(const Touch &touch)
{
	if(!isTouched || !inputEnabled)
		return;
	// Measured from where the touch began, so a slow drag counts too.
	if(!isDragging && std::abs(Along(touch.position - touch.start)) < TREMBLE)
		return;
	if(!isDragging)
		StartDrag();
	Drag(Along(touch.delta));
}

void Scroller::StartDrag()
{
	isDragging = true;
	isGliding = isScrollBack = isEnterOffsetZone = false;
	dragSpeeds.fill(0.f);
	// The finger pressed no button, it took hold of the list.
	for(Button *button : content->GetAllBelow<Button>())
		button->Release();
}

void Scroller::Drag(float distance)
{
	const float time = Clock::RealDelta();
	dragSpeeds[dragIndex++ % dragSpeeds.size()] = time > 0.f ? distance / time : 0.f;
	const float target = _scrollPos + distance;
	// Negative between the ends. With an upper end of 8, a margin of 1 and a target of 8.4 this is
	// .4, and the list follows by .75 * .6 = .45 of the distance.
	const float over = std::max(LowerEnd() - target, target - UpperEnd());
	// Beyond its ends the list follows like a rubber band.
	const float follow = over > 0.f ? .75f * (1.f - std::min(over / offScreenMargin, 1.f)) : 1.f;
	SetScroll(_scrollPos + distance * follow);
}

void Scroller::OnTouchEnd(const Touch &)
{
	isTouched = false;
	if(!std::exchange(isDragging, false))
		return;
	float sum = 0.f, count = 0.f;
	for(const float speed : dragSpeeds) {
		sum += speed;
		// Frames without movement are left out: speeds of 6 and 10 among three zeros give 8, not
		// 3.2.
		count += speed != 0.f;
	}
	scrollSpeed = std::clamp(count > 0.f ? sum / count : 0.f, -maxSpeed, maxSpeed);
	// Set even at speed 0, since Glide is what decides whether to spring back.
	isGliding = true;
}

void Scroller::Update()
{
	if(isGliding)
		Glide(Clock::RealDelta());
	else if(isScrollBack)
		SpringBack(Clock::RealDelta());
	// A drag that turns into a glide, or a glide into a spring back, raises nothing, as
	// isScrolling stays true.
	if(std::exchange(wasScrolling, isScrolling()) != isScrolling())
		(isScrolling() ? OnScrollStart : OnScrollStop).Raise(this);
}

void Scroller::Glide(float time)
{
	if(std::abs(scrollSpeed) <= SLOW) {
		isGliding = false;
		isScrollBack = IsOutside(_scrollPos);
		return;
	}
	const float pos = _scrollPos + scrollSpeed * time;
	if(!IsOutside(pos))
		scrollSpeed *= Left(friction, time);
	else if(isEnterOffsetZone)
		scrollSpeed *= Left(offScreenFriction, time);
	else {
		// The first step outside caps the speed at 2; after that each 60th of a second leaves a
		// fifth of it: .4, .08, .016.
		isEnterOffsetZone = true;
		scrollSpeed = std::clamp(scrollSpeed, -offScreenMaxSpeed, offScreenMaxSpeed);
	}
	SetScroll(pos);
}

void Scroller::SpringBack(float time)
{
	const float target = std::clamp(_scrollPos, LowerEnd(), UpperEnd());
	const float distance = (_scrollPos - target) * Left(1.f / goBackSpeed, time);
	// Within .01 it snaps to the end, which the shrinking distance alone would only approach.
	isScrollBack = std::abs(distance) > NEAR;
	SetScroll(isScrollBack ? target + distance : target);
}

void ScrollerItem::SetVisible(bool visible)
{
	if(_isVisible == visible)
		return;
	_isVisible = visible;
	if(visible)
		OnVisible();
	else
		OnInvisible();
}
