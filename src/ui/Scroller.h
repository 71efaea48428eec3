#pragma once

#include <array>

#include "engine/platform/Input.h"
#include "engine/render/ClipBox.h"

// A list that is longer than its window. The finger drags it; let go, it glides on, and past its ends it springs back.
// Its object's ClipBox is the window; the content hangs down from its own place, or runs to the right from it.
class Scroller : public Component {
public:
	static void Describe(Description<Scroller> &d);

	// The content's length. A content that is shorter than the window counts as filling it.
	void SetContentSize(float size);
	float contentSize() const { return _contentSize; }
	vec2 maskSize() const { return mask->size; }
	// Move to a place between the ends, or a little beyond them.
	void SetScroll(float pos);
	float scrollPos() const { return _scrollPos; }
	bool isScrolling() const { return isDragging || isGliding || isScrollBack; }

	// It began to move, by a finger or by itself, and came to rest.
	inline static constinit Event<Scroller *> OnScrollStart, OnScrollStop;

	// Owners switch it off together with their buttons.
	bool inputEnabled = true;

protected:
	void Created() override;
	void Enabled() override;
	void Update() override;

private:
	void OnTouchStart(const Touch &touch);
	void OnTouchHeld(const Touch &touch);
	void OnTouchEnd(const Touch &touch);
	void StartDrag();
	void Drag(float distance);
	void Glide(float time);
	void SpringBack(float time);

	// The places at which the content's begin or end meets the window's.
	float LowerEnd() const;
	float UpperEnd() const;
	bool IsOutside(float pos) const { return pos < LowerEnd() || pos > UpperEnd(); }
	// Along the axis, in units.
	float Along(vec2 pixels) const;
	float Length() const { return isVertical ? mask->size.y : mask->size.x; }

	Ref<ClipBox> mask;
	Ref<Object> content;
	bool isVertical = true;
	float _contentSize = 10.f;
	// Where it stands at first: 0 at its begin, 1 at its end.
	float startPosition = 0.f;
	// These count frames, at 60 a second.
	float friction = .1f;
	float offScreenFriction = .8f;
	float goBackSpeed = 10.f;
	// Units a second, and units beyond the ends.
	float maxSpeed = 50.f;
	float offScreenMaxSpeed = 2.f;
	float offScreenMargin = 1.f;

	float _scrollPos = 0.f;
	float scrollSpeed = 0.f;
	bool isTouched = false, isDragging = false, isGliding = false, isScrollBack = false;
	bool isEnterOffsetZone = false;
	bool wasScrolling = false;
	// The finger's latest speeds; it glides on with their mean.
	std::array<float, 5> dragSpeeds{};
	size_t dragIndex = 0;
};

// A row of a scrolled list. It learns when it comes into the window and when it leaves it.
class ScrollerItem : public Component {
public:
	float size = 1.f; // along the axis

	bool isVisible() const { return _isVisible; }

protected:
	virtual void OnVisible() {}
	virtual void OnInvisible() {}

private:
	friend class Scroller;
	void SetVisible(bool visible);

	bool _isVisible = true;
};
