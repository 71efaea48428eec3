/*
 * Turns two lights and lets their sizes swing in a sine wave. Created gives them random angles and
 * notes their scales, and Update then works from those scales with one shared clock. Both lights
 * must be set, since they are used without a check.
 */
#include "stagecraft/GlowAnimation.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/scene/Object.h"

namespace {

// Seconds by which the second light is ahead, so that the two don't breathe as one.
constexpr float AHEAD = 90.f;

}

void GlowAnimation::Describe(Description<GlowAnimation> &d)
{
	d.Field("light1", &GlowAnimation::light1);
	d.Field("light2", &GlowAnimation::light2);
	d.Field("rotationSpeed1", &GlowAnimation::rotationSpeed1);
	d.Field("rotationSpeed2", &GlowAnimation::rotationSpeed2);
	d.Field("scaleSpeed", &GlowAnimation::scaleSpeed);
	d.Field("scaleAmount", &GlowAnimation::scaleAmount);
	d.Field("ignoreTimeScale", &GlowAnimation::ignoreTimeScale);
}

void GlowAnimation::Created()
{
	for(const Ref<Object> &light : {light1, light2})
		light->SetAngle(light->Angle() + Random::Range(0.f, 360.f));
	// Only x is kept, and Update writes it to both axes, so the lights are drawn with equal width
	// and height.
	lightScale1 = light1->Scale().x;
	lightScale2 = light2->Scale().x;
}

void GlowAnimation::Update()
{
	const float delta = ignoreTimeScale ? Clock::RealDelta() : Clock::Delta();
	animTime += delta;
	const auto turn = [&](Object &light, float speed, float scale, float time) {
		light.SetAngle(light.Angle() + delta * speed);
		// Reckoned from the first scale, so the size can't drift: a scale of 1 with .075 swings
		// between .925 and 1.075.
		const float size = scale + scaleAmount * std::sin(time * scaleSpeed);
		light.SetScale(vec3(size, size, 1.f));
	};
	turn(*light1, rotationSpeed1, lightScale1, animTime);
	// At 8 radians a second, 90 seconds make 720 radians, about 114.59 cycles, so the second light
	// is roughly 0.59 of a cycle ahead.
	turn(*light2, rotationSpeed2, lightScale2, animTime + AHEAD);
}
