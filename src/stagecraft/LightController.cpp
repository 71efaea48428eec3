/*
 * Fades the light on its own object when game events ask for it. Both fade events end in FadeTo,
 * which keeps a single running sequence, and a reset during a fade puts the first intensity back
 * at once.
 */
#include "stagecraft/LightController.h"

#include "core/Config.h"
#include "core/EventManager.h"
#include "engine/scene/Object.h"

void LightController::Created()
{
	light = Owner().Get<Light>();
	// Taken once, before any fade, as the level to which every fade refers.
	if(light)
		defaultIntensity = light->intensity;
}

void LightController::Enabled()
{
	Listen(EventManager::OnFadeToBlack, &LightController::OnFadeToBlack);
	Listen(EventManager::OnFadeToWhite, &LightController::OnFadeToWhite);
	Listen(EventManager::OnGameReset, &LightController::OnGameReset);
}

void LightController::OnFadeToBlack(float amount, float time, float delay)
{
	// An amount of 0.75 leaves a quarter: an intensity of 2 goes to 0.5.
	FadeTo((1.f - amount) * defaultIntensity, time, delay);
}

void LightController::OnFadeToWhite(float time, float delay)
{
	FadeTo(defaultIntensity, time, delay);
}

void LightController::FadeTo(float intensity, float time, float delay)
{
	if(!light)
		return;
	// Set before the delay begins, so a reset cancels a fade that is still waiting. It is set only
	// when there is a light, which is why OnGameReset doesn't check for one.
	isFading = true;
	fade.Stop();
	fade = Sequence(this)
			   .To(Field(*light, &Light::intensity), intensity, time)
			   .Delay(delay)
			   .Then([this] { isFading = false; })
			   .Id(Config::tweenIdGame);
}

void LightController::OnGameReset()
{
	if(!isFading)
		return;
	fade.Stop();
	light->intensity = defaultIntensity;
	isFading = false;
}
