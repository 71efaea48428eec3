#pragma once

#include "engine/base/Event.h"
#include "engine/base/Vectors.h"
#include "engine/scene/Object.h"

// One finger's way over the screen, in pixels from the lower left.
struct Touch {
	vec2 start{0.f};
	vec2 position{0.f};
	vec2 delta{0.f};    // since the last frame
	Ref<Object> picked; // the nearest touchable object under the finger at the start
	double startTime = 0;
};

// What the player does: one finger (the mouse), the back key, the device's tilt (the pointer), typed text.
namespace Input {

// Raised before the frame's updates. While the finger is down, TouchHeld follows each frame, moving or not.
extern Event<const Touch &> TouchStarted;
extern Event<const Touch &> TouchHeld;
extern Event<const Touch &> TouchEnded;
// Backspace is '\b', the enter key '\n'.
extern Event<char32_t> Typed;

// Whether the back key is down. However short it was pressed, it counts as held for one frame.
bool IsBackHeld();

// -1..1 on each axis. A pointer at the window's edge tilts the device only a little, and not while it is the finger.
vec2 Tilt();

// What a finger on that pixel would pick; cameras that draw last are asked first.
Object *ObjectAt(vec2 screen);

// What the window or the driver reports. Handled at the begin of the next frame, in order, at most one change of the
// finger's state a frame.
void FingerDown(vec2 screen);
void FingerMove(vec2 screen);
void FingerUp(vec2 screen);
void HoldBack(bool held);
void Type(char32_t character);
// Where the pointer hovers, -1..1 from the window's centre, or (0, 0) when it is away.
void Hover(vec2 share);

// Called by the frame loop.
void Update();

}
