#pragma once

#include "engine/render/SpriteRenderer.h"
#include "ui/Button.h"

// A picture that takes touches. Instead of moving it can change its sprite, and a finger can slide onto it. It raises
// the events below and, if it has a receiver, calls the methods there, with itself as argument.
class SpriteButton : public Component {
public:
	static void Describe(Description<SpriteButton> &d);

	inline static Event<SpriteButton *> On_ButtonDown, On_ButtonUp;

	const std::string &buttonName() const { return Owner().Name(); }
	ButtonState buttonState() const { return state; }
	bool isActive() const { return _isActive; }
	void SetActive(bool active);

	void SetNormalSprite(const std::string &sprite);
	void SetDeactiveSprite(const std::string &sprite);
	void SetNormalSpriteColor(Color color);
	void SetDeactiveSpriteColor(Color color);
	// An empty name changes nothing.
	void ChangeSprite(const std::string &sprite, Color color);

	// A finger that slides onto it presses it, and tells so for as long as it stays; one that slides off it lets go.
	bool isSwipeIn = false, isSwipeOut = false;

protected:
	void Created() override;
	void Enabled() override;
	void Update() override;
	void Disabled() override;

private:
	void OnTouchStart(const Touch &touch);
	void OnTouchHeld(const Touch &touch);
	void OnTouchUp(const Touch &touch);
	bool IsUnder(const Touch &touch) const { return Input::ObjectAt(touch.position) == &Owner(); }
	void Press();
	void Rest();
	void ShowActivity();
	void Raise(Event<SpriteButton *> &event, const std::string &method);

	bool _isActive = true;
	// While it takes no touches: another sprite, or half the opacity.
	bool useSpriteForDeactive = false, transparentWhenDeactive = true;
	// While it is pressed: another sprite.
	bool changeSprite = false;
	std::string normalSprite, activeSprite, deactiveSprite;
	Color normalSpriteColor{1.f}, activeSpriteColor{1.f}, deactiveSpriteColor{1.f};
	Ref<Object> receiverObject;
	std::string downMethodName = "On_ButtonDown", upMethodName = "On_ButtonUp";

	ButtonState state = ButtonState::None;
	bool isHeld = false;
	Ref<SpriteRenderer> spriteRenderer;
};
