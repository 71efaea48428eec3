/*
 * Works only while enabled: StartShake switches the component on, Enabled notes the resting place,
 * Update counts down and calls Move, and Reset restores the place and switches it off.
 */
#include "stagecraft/Shake.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/scene/Object.h"

void Shake::StartShake(float newMagnitude, float newTime, float newMaxMagnitudeTime, bool newUseUnscaledTime)
{
	if(newTime <= 0.f)
		return;
	// Compared with the present strength, not the peak: a shake of 10 that has faded to 2 gives
	// way to a new one of 3.
	if(newMagnitude > curMagnitude)
		magnitude = curMagnitude = newMagnitude;
	const bool isLonger = curTime < newTime;
	if(isLonger)
		time = curTime = newTime;
	if(isLonger || !isShaking)
		maxMagnitudeTime = newMaxMagnitudeTime;
	if(newUseUnscaledTime || !isShaking)
		useUnscaledTime = newUseUnscaledTime;
	isShaking = true;
	SetEnabled(true);
}

void Shake::Reset()
{
	if(!isShaking)
		return;
	Owner().SetPosition(defaultPos);
	isShaking = false;
	time = curTime = curMagnitude = maxMagnitudeTime = 0.f;
	SetEnabled(false);
}

void Shake::Enabled()
{
	defaultPos = Owner().Position();
}

void Shake::Update()
{
	const float pace = useUnscaledTime ? 1.f : Clock::Scale();
	if(curTime < 0.f)
		return Reset();
	// In a slowed game the object moves in fewer frames, not by less.
	if(pace != 1.f && frameTime > 0.f)
		frameTime -= pace;
	else {
		// At a pace of 0.25 the object moves, then four frames bring this from 1 to 0, and it
		// moves again in the fifth.
		frameTime = pace != 1.f ? 1.f : frameTime;
		Move();
	}
	curTime -= pace * Clock::RealDelta();
}

void Shake::Move()
{
	// With a rising share of 0.5, the strength is half at progress 0.25, full at 0.5 and half
	// again at 0.75. A share of 0 starts at full strength and skips the division by it.
	const float progress = 1.f - curTime / time;
	const float rising = maxMagnitudeTime;
	const float strength = progress < rising ? progress / rising : 1.f - (progress - rising) / (1.f - rising);
	curMagnitude = magnitude * std::clamp(strength, 0.f, 1.f);
	Owner().SetPosition(defaultPos + vec3(Random::InsideUnitCircle() * curMagnitude, 0.f));
}
