/*
 * Moves objects and meshes by the clock to show what they can do. The disc and the ring just have
 * their fields set here; they rebuild themselves in their own LateUpdate.
 */
#include "play/CircleMeshDemo.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/scene/Object.h"

namespace {

// Degrees a second. A full ring is shown for a moment.
constexpr float PROGRESS_SPEED = 30.f, PROGRESS_END = 380.f;

// 0 to 1 and back.
float Swell()
{
	// One swell up and down takes about 6.3 seconds.
	return std::abs(std::sin(float(Clock::Time()) * .5f));
}

}

void SinusWiggle::Describe(Description<SinusWiggle> &d)
{
	d.Field("animate", &SinusWiggle::animate);
	d.Field("multiplier", &SinusWiggle::multiplier);
	d.Field("timeFactor", &SinusWiggle::timeFactor);
}

void SinusWiggle::Update()
{
	const float angle = multiplier * std::sin(float(Clock::Time()) * timeFactor);
	if(animate)
		Owner().SetRotation(glm::angleAxis(glm::radians(angle), vec3(0.f, 1.f, 0.f)));
}

void TestFilled::Describe(Description<TestFilled> &d)
{
	d.Field("circle", &TestFilled::circle);
	d.Field("animateElements", &TestFilled::animateElements);
}

void TestFilled::Created()
{
	// Update overwrites these fields, so it needs the first values to scale from.
	rememberRadius = circle->radius;
	rememberElements = circle->elements;
}

void TestFilled::Update()
{
	// Of 16 elements, a swell of .5 leaves 8. The floor of 3 is the least the disc takes without a
	// warning.
	if(animateElements)
		circle->elements = std::max(int(Swell() * float(rememberElements)), 3);
	else
		circle->radius = rememberRadius * Swell();
}

void TestProgress::Describe(Description<TestProgress> &d)
{
	d.Field("circle", &TestProgress::circle);
	d.Field("startAngleInsteadOfEndAngle", &TestProgress::startAngleInsteadOfEndAngle);
	d.Field("bothAngles", &TestProgress::bothAngles);
}

void TestProgress::Update()
{
	prog += PROGRESS_SPEED * Clock::Delta();
	if(prog > PROGRESS_END)
		prog = 0.f;
	if(startAngleInsteadOfEndAngle) {
		circle->startAngle = prog;
	} else if(bothAngles) {
		// At 90 and at 270 the ring runs from 90 to 270 degrees; at 180 both ends meet and it
		// vanishes. Beyond 360 the start falls below 0, which the ring cuts off.
		circle->startAngle = prog > 180.f ? 360.f - prog : prog;
		circle->endAngle = 360.f - circle->startAngle;
	} else {
		circle->endAngle = prog;
	}
}
