/*
 * Fades a sprite's alpha between zero and the value it came with, and lets it flicker while shown.
 * Created must run first, for it stores that value in brightness before it hides the sprite.
 */
#include "map/MapLight.h"

#include "engine/base/Random.h"

void MapLight::Describe(Description<MapLight> &d)
{
	d.Field("isFlickEnabled", &MapLight::isFlickEnabled);
	d.Field("delayBetweenFlicks", &MapLight::delayBetweenFlicks);
	d.Field("flickCount", &MapLight::flickCount);
	d.Field("flickAlpha", &MapLight::flickAlpha);
}

void MapLight::Created()
{
	spriteRenderer = Owner().Get<SpriteRenderer>();
	brightness = spriteRenderer->color.a;
	spriteRenderer->color.a = 0.f;
}

void MapLight::Show(bool withAnimation, float delay)
{
	FadeTo(brightness, withAnimation, delay);
	// A second Show would otherwise leave two flickers at work on one sprite.
	StopRoutines();
	if(isFlickEnabled)
		Run(Flicker());
}

void MapLight::Hide(bool withAnimation, float delay)
{
	// A flicker left running would set the hidden lamp back to brightness.
	StopRoutines();
	FadeTo(0.f, withAnimation, delay);
}

void MapLight::FadeTo(float alpha, bool withAnimation, float delay)
{
	const float from = spriteRenderer->color.a;
	fading =
		Sequence(this).Run(1.f, [this, from, alpha](float t) { spriteRenderer->color.a = glm::mix(from, alpha, t); });
	fading.Delay(delay);
	if(!withAnimation)
		fading.Finish();
}

Routine MapLight::Flicker()
{
	while(true) {
		const float pause = Random::Range(delayBetweenFlicks.x, delayBetweenFlicks.y);
		co_await Wait::Seconds(pause);
		for(int left = Random::Range(int(flickCount.x), int(flickCount.y)); left > 0; --left) {
			// With brightness .8 and flickAlpha from .75 to 1, alpha lies between .6 and .8.
			spriteRenderer->color.a = brightness * Random::Range(flickAlpha.x, flickAlpha.y);
			const float moment = Random::Range(.1f, .15f);
			co_await Wait::Seconds(moment);
		}
		spriteRenderer->color.a = brightness;
	}
}
