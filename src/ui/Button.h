#pragma once

#include "engine/base/NamedEnum.h"
#include "engine/physics/Collider.h"
#include "engine/platform/Input.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Sequence.h"

NAMED_ENUM(ButtonState, Down, Up, None)
// One that is included in something larger tells nobody of its presses.
NAMED_ENUM(InteractionType, Event, Include)
// Whether the receiver alone is told, also what is above it, or also all below it.
NAMED_ENUM(Broadcast, SendMessage, SendMessageUpwards, BroadcastMessage)

// Everything that a finger presses: buttons of menus and popups, points of the map, boosters. It answers with sound and
// movement, and tells its receiver by calling a method there with itself (a Button *) as argument.
class Button : public Component {
public:
	static void Describe(Description<Button> &d);

	// Any button was pressed, or released over itself.
	inline static constinit Event<Button *> On_ButtonDown, On_ButtonUp;

	// Real seconds in which a second tap belongs to a double one. What comes under the finger rests for so long.
	static constexpr float DOUBLE_TAP_TIME = .5f;

	// What receivers tell buttons apart by: the name of the object.
	const std::string &buttonName() const { return Owner().Name(); }
	// For a receiver that knows no button of this name.
	void ReportUnknown() const;

	// Whether it takes touches at all. Switching it off cancels a press.
	bool isActive() const { return _isActive; }
	virtual void SetActive(bool active);
	// A softer block for owners, such as a tab that is selected already: a press that has begun still ends as usual.
	bool isDisabled = false;
	// Cancel the press, as when the finger turns out to drag the map.
	void Release();

	// Up lasts for one frame.
	ButtonState buttonState() const { return state; }
	// In the world.
	virtual vec3 size() const;
	// Also the scale that animations return to.
	void SetScale(float scale);

	// Breathe, so that the player notices it.
	virtual void SetAttractionAnimation(bool enabled);

	// Sliding off cancels the press.
	bool isSwipeOut = true;
	bool scaleAnimation = true;
	float scaleAnimationRatio = .9f;
	std::string downSoundName = "Button Down", upSoundName = "Button Up";

	// Whom to tell, and the names of the methods there. Without a receiver it is the nearest object above that has the
	// method.
	Ref<Object> receiverObject;
	std::string downMethodName = "On_ButtonDown", upMethodName = "On_ButtonUp";
	Broadcast messageMode = Broadcast::SendMessage;
	InteractionType interaction = InteractionType::Event;

protected:
	void Created() override;
	void Enabled() override;
	void Update() override;
	void Disabled() override;

	virtual void OnButtonDown();
	// byTouch is false when the press was cancelled.
	virtual void OnButtonUp(bool byTouch);
	virtual void OnButtonSwipeOut();

	// The area that takes touches, in the button's own units.
	void SetTouchSize(vec2 value);
	vec3 oScale{1.f};

private:
	void OnTouchStart(const Touch &touch);
	void OnTouchHeld(const Touch &touch);
	void OnTouchUp(const Touch &touch);
	bool IsUnder(const Touch &touch) const;
	void RaiseEvent(const Event<Button *> &event, const std::string &method);
	void TellReceiver(const std::string &method);
	void PlaySound(const std::string &name) const;
	void ScaleBack(float seconds, float (*ease)(float));
	void FitCollider();

	bool _isActive = true;
	bool isAttractionAnimEnabled = false;
	bool isHeld = false; // by the finger that pressed it
	ButtonState state = ButtonState::None;
	Ref<Collider> collider;
	vec2 touchSize{0.f};
	// A finger that misses an important button by a little still presses it.
	vec2 touchScale{1.f};
	Sequence scaling;
};
