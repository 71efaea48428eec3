/*
 * Animates a sprite's alpha, scale and angle in repeated cycles. Play and Stop mostly set flags,
 * and LateUpdate moves the time on and decides at the end of a cycle whether another follows. The
 * sprite is invisible from its creation until the first delay is over.
 */
#include "board/InnerRingAnimation.h"

#include <algorithm>

#include "engine/base/Clock.h"

void InnerRingAnimation::Describe(Description<InnerRingAnimation> &d)
{
	d.Field("delay", &InnerRingAnimation::delay);
	d.Field("appearTime", &InnerRingAnimation::appearTime);
	d.Field("totalTime", &InnerRingAnimation::totalTime);
	d.Field("startAlpha", &InnerRingAnimation::startAlpha);
	d.Field("endAlpha", &InnerRingAnimation::endAlpha);
	d.Field("startScale", &InnerRingAnimation::startScale);
	d.Field("endScale", &InnerRingAnimation::endScale);
	d.Field("rotateSpeed", &InnerRingAnimation::rotateSpeed);
	d.Field("autoPlay", &InnerRingAnimation::autoPlay);
}

void InnerRingAnimation::Created()
{
	picture = Owner().Get<SpriteRenderer>();
	picture->color.a = 0.f;
}

void InnerRingAnimation::FirstFrame()
{
	if(autoPlay)
		Play();
}

void InnerRingAnimation::Play()
{
	// Calling this during a cycle that was to be the last revokes the stop without a jump in the
	// picture.
	willStop = false;
	if(isPlaying)
		return;
	isPlaying = true;
	time = 0.f;
}

void InnerRingAnimation::Stop(bool immediately)
{
	willStop = true;
	if(!isPlaying || !immediately)
		return;
	isPlaying = false;
	picture->color.a = 0.f;
}

void InnerRingAnimation::PlayAll(const Object &thing)
{
	for(InnerRingAnimation *ring : thing.GetAllBelow<InnerRingAnimation>())
		ring->Play();
}

void InnerRingAnimation::StopAll(const Object &thing, bool immediately)
{
	for(InnerRingAnimation *ring : thing.GetAllBelow<InnerRingAnimation>())
		ring->Stop(immediately);
}

void InnerRingAnimation::LateUpdate()
{
	if(!isPlaying)
		return;
	time += Clock::Delta();
	if(time < delay)
		return;
	const float share = std::min((time - delay) / totalTime, 1.f);
	const float appeared = appearTime / totalTime;
	// With the default times the fade-in takes half the cycle: alpha is .5 at a share of .25, 1 at
	// .5, and .5 again at .75. The lower bound avoids a division by zero when the fade-in fills
	// the whole cycle.
	picture->color.a = share < appeared
						   ? startAlpha * share / appeared
						   : glm::mix(startAlpha, endAlpha, (share - appeared) / std::max(1.f - appeared, 1e-6f));
	Owner().SetScale(glm::mix(startScale, endScale, share));
	if(rotateSpeed != 0.f)
		Owner().SetAngle(Owner().Angle() + rotateSpeed * Clock::Delta());
	if(share < 1.f)
		return;
	// Going back to the delay instead of zero makes the wait happen only once after Play, so rings
	// with different delays stay staggered.
	time = delay;
	isPlaying = !willStop;
}
