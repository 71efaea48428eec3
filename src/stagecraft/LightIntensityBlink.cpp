/*
 * Gives a light a new random intensity each frame for a set time, then a fixed final one. Enabling
 * resets the two timers, and Update passes from delay to flicker to end by comparing them. Without
 * a light nothing happens.
 */
#include "stagecraft/LightIntensityBlink.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/scene/Object.h"

void LightIntensityBlink::Describe(Description<LightIntensityBlink> &d)
{
	d.Field("duration", &LightIntensityBlink::duration);
	d.Field("delay", &LightIntensityBlink::delay);
	d.Field("minIntensity", &LightIntensityBlink::minIntensity);
	d.Field("finalIntensity", &LightIntensityBlink::finalIntensity);
	d.Field("autodestruct", &LightIntensityBlink::autodestruct);
	d.Field("useUnscaledTime", &LightIntensityBlink::useUnscaledTime);
}

void LightIntensityBlink::Created()
{
	light = Owner().Get<Light>();
}

void LightIntensityBlink::Enabled()
{
	lifetime = 0.f;
	delayLeft = delay;
	if(light && delay > 0.f)
		light->SetEnabled(false);
}

void LightIntensityBlink::FirstFrame()
{
	// Read before the flicker overwrites it, as this is the upper bound of the random range.
	if(light)
		baseIntensity = light->intensity;
}

void LightIntensityBlink::Update()
{
	if(!light)
		return;
	const float delta = useUnscaledTime ? Clock::RealDelta() : Clock::Delta();
	if(delayLeft > 0.f) {
		delayLeft -= delta;
		// The light was switched off in Enabled only if there was a delay, so only this branch has
		// to switch it on.
		if(delayLeft <= 0.f)
			light->SetEnabled(true);
	} else if(lifetime < duration) {
		// A new value is drawn every frame, so the flicker's pace follows the frame rate; delta
		// only decides how long it lasts.
		light->intensity = Random::Range(minIntensity, baseIntensity);
		lifetime += delta;
	} else {
		light->intensity = finalIntensity;
		if(autodestruct)
			Destroy();
	}
}
