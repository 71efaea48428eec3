/*
 * Runs two endless routines side by side, so that blinking and fire each keep their own random
 * rhythm.
 */
#include "map/MapDragonAnimation.h"

#include "engine/base/Random.h"

void MapDragonAnimation::Describe(Description<MapDragonAnimation> &d)
{
	d.Field("eyeOff", &MapDragonAnimation::eyeOff);
	d.Field("flame", &MapDragonAnimation::flame);
}

void MapDragonAnimation::FirstFrame()
{
	Run(Blink());
	Run(BreatheFire());
}

Routine MapDragonAnimation::Blink()
{
	while(true) {
		// eyeOff is the shut eye: hidden for 1 to 8 s, then shown for at most a quarter of a
		// second.
		eyeOff->SetActive(false);
		const float open = Random::Range(1.f, 8.f);
		co_await Wait::Seconds(open);
		eyeOff->SetActive(true);
		const float closed = Random::Range(.1f, .25f);
		co_await Wait::Seconds(closed);
	}
}

Routine MapDragonAnimation::BreatheFire()
{
	while(true) {
		const float pause = Random::Range(5.f, 15.f);
		co_await Wait::Seconds(pause);
		flame->Play();
	}
}
