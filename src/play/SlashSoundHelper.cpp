/*
 * Turns touch moves into sword sounds. Moves through the air add up in missGestureLength until a
 * sharp turn, a pause or the lifting of the finger ends the sweep, which swishes if it was long
 * enough. While the finger is on the board, moves just update the last position. A cut plays its
 * own sound and holds back new sweeps until the finger turns.
 */
#include "play/SlashSoundHelper.h"

#include <cmath>

#include "core/Math.h"
#include "engine/base/Clock.h"

namespace {

constexpr float SWEEP_LENGTH = 100.f; // pixels
constexpr float STILL_TIME = .2f;
constexpr double SOUND_PAUSE = .1;

// Whether enough time has passed since the last sound of its kind. Where time is slow, quick cuts still sound.
bool IsDue(double &lastTime)
{
	if(Clock::RealTime() - lastTime <= SOUND_PAUSE)
		return false;
	lastTime = Clock::RealTime();
	return true;
}

}

void SlashSoundHelper::OnTouchStart(vec2 position)
{
	lastTouchPosition = position;
	lastTouchAngle = -1.f;
	missGestureLength = vec2(0.f);
	isMissSoundEnabled = true;
	isNeedChangeAngle = false;
}

void SlashSoundHelper::OnTouchMove(vec2 position)
{
	const vec2 delta = lastTouchPosition - position;
	lastTouchPosition = position;
	if(!isMissSoundEnabled)
		return;
	if(delta != vec2(0.f) || isNeedChangeAngle)
		return Sweep(delta);
	touchWaitTime += Clock::Delta();
	if(touchWaitTime > STILL_TIME)
		EndSweep();
}

void SlashSoundHelper::Sweep(vec2 delta)
{
	touchWaitTime = 0.f;
	float angle = Math::Angle2D(1.f, 0.f, delta.x, delta.y);
	if(angle < 0.f)
		angle += 360.f;
	const float change = std::abs(lastTouchAngle - angle);
	if(isNeedChangeAngle)
		isNeedChangeAngle = change <= 90.f;
	else if(lastTouchAngle == -1.f || change < 100.f)
		missGestureLength += delta;
	else
		EndSweep();
	lastTouchAngle = angle;
}

void SlashSoundHelper::EndSweep()
{
	// A short sweep keeps its length, so further movement can still carry it past the limit.
	if(glm::length(missGestureLength) <= SWEEP_LENGTH)
		return;
	if(soundManager && IsDue(lastMissTime))
		soundManager->PlaySlashMiss();
	missGestureLength = vec2(0.f);
	touchWaitTime = 0.f;
}

void SlashSoundHelper::OnTouchEnd()
{
	EndSweep();
}

void SlashSoundHelper::OnShapeIntersectionEnd()
{
	isMissSoundEnabled = true;
	missGestureLength = vec2(0.f);
}

void SlashSoundHelper::OnShapeSliced(float slashLength)
{
	if(soundManager && IsDue(lastSlashTime)) {
		slashSoundIndex = 1 - slashSoundIndex;
		// Each class of length has two sounds that take turns. From index 1, a cut of 2 units
		// plays sound 0 + 2 = 2, and the next one like it plays 3.
		soundManager->PlaySlashSound(slashSoundIndex + (slashLength > 3.f ? 4 : slashLength > 1.25f ? 2 : 0));
	}
	OnSlashInteruppted();
}

void SlashSoundHelper::OnSlashInteruppted()
{
	isNeedChangeAngle = true;
	missGestureLength = vec2(0.f);
}
