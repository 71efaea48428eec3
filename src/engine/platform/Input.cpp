/*
 * Collects what the window or driver reports and turns it into events once a frame. The reporting
 * functions only store; Update then settles the back key, raises the typed characters, moves the
 * finger on through its queue and lets the tilt follow the pointer.
 */
#include "engine/platform/Input.h"

#include <deque>
#include <ranges>
#include <utility>

#include "engine/base/Clock.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"

Event<const Touch &> Input::TouchStarted;
Event<const Touch &> Input::TouchHeld;
Event<const Touch &> Input::TouchEnded;
Event<char32_t> Input::Typed;

namespace {

// How far a pointer at the window's edge tilts the device, and how much of the way there it goes in a second.
constexpr float MOST_TILT = .15f;
constexpr float TILT_SPEED = 4.f;

struct FingerReport {
	enum class Kind { Down, Move, Up } kind;
	vec2 screen;
};

std::deque<FingerReport> reports;
std::vector<char32_t> typed;
// The second one stays set until the next Update, so a press and release between two frames is not
// lost.
bool isBackDown = false, wasBackPressed = false; // as reported
bool isBackHeld = false;
Touch touch;
bool isDown = false;
vec2 hover{0.f};
vec2 tilt{0.f};

void Start(vec2 screen)
{
	isDown = true;
	touch = {screen, screen, vec2(0.f), Input::ObjectAt(screen), Clock::RealTime()};
	Input::TouchStarted.Raise(touch);
}

// Follow the finger's reports up to its next change of state, which is left in the queue.
void Follow()
{
	// Moves are merged into one: from x = 10, moves to 14 and 20 and a lift at 23 give a single
	// TouchHeld with a delta of 13.
	const vec2 before = touch.position;
	while(!reports.empty() && reports.front().kind == FingerReport::Kind::Move) {
		touch.position = reports.front().screen;
		reports.pop_front();
	}
	if(!reports.empty() && reports.front().kind == FingerReport::Kind::Up)
		touch.position = reports.front().screen;
	touch.delta = touch.position - before;
	Input::TouchHeld.Raise(touch);
}

void UpdateFinger()
{
	if(isDown)
		Follow();
	while(!reports.empty()) {
		// Each change of state ends the call. Down, Up, Down within one frame start a touch now,
		// end it in the next frame and start another in the one after. Moves without a finger down
		// are dropped.
		const FingerReport report = reports.front();
		// One that comes down again was lifted unseen.
		if(report.kind == FingerReport::Kind::Down && isDown) {
			// The report stays in the queue and starts the new touch in the next frame.
			isDown = false;
			return Input::TouchEnded.Raise(touch);
		}
		reports.pop_front();
		if(report.kind == FingerReport::Kind::Down)
			return Start(report.screen);
		if(report.kind == FingerReport::Kind::Up && isDown) {
			isDown = false;
			return Input::TouchEnded.Raise(touch);
		}
	}
}

}

bool Input::IsBackHeld()
{
	return isBackHeld;
}

vec2 Input::Tilt()
{
	return tilt;
}

Object *Input::ObjectAt(vec2 screen)
{
	const std::vector<Camera *> cameras = Camera::All();
	for(const Camera *camera : cameras | std::views::reverse)
		if(!camera->target)
			if(const Collider *collider = Physics::Pick(*camera, screen))
				return &collider->Owner();
	return nullptr;
}

void Input::FingerDown(vec2 screen)
{
	reports.push_back({FingerReport::Kind::Down, screen});
}

void Input::FingerMove(vec2 screen)
{
	reports.push_back({FingerReport::Kind::Move, screen});
}

void Input::FingerUp(vec2 screen)
{
	reports.push_back({FingerReport::Kind::Up, screen});
}

void Input::HoldBack(bool held)
{
	isBackDown = held;
	wasBackPressed |= held;
}

void Input::Type(char32_t character)
{
	typed.push_back(character);
}

void Input::Hover(vec2 share)
{
	hover = share;
}

void Input::Update()
{
	// The exchange comes first so that it always runs; behind a true isBackDown it would be
	// skipped and the press would count once more after the release.
	isBackHeld = std::exchange(wasBackPressed, false) || isBackDown;
	for(char32_t character : std::exchange(typed, {}))
		Typed.Raise(character);
	UpdateFinger();
	// At 60 frames a second this goes 1/15 of the remaining way. The limit of 1 keeps a long frame
	// from overshooting.
	if(!isDown)
		tilt += (hover * MOST_TILT - tilt) * std::min(TILT_SPEED * Clock::RealDelta(), 1.f);
}
