/*
 * Turns a changed count into label text and a clip, or makes the icon disappear.
 */
#include "play/powerups/PowerUpHudCounter.h"

void PowerUpHudCounter::Describe(Description<PowerUpHudCounter> &d)
{
	d.Base<PowerUpHudIcon>();
	d.Field("label", &PowerUpHudCounter::label);
}

void PowerUpHudCounter::SetCount(int count)
{
	// A new counter already stands at 1, so SetCount(1) leaves its label untouched.
	if(count == _count)
		return;
	const bool isMore = count > _count;
	_count = count;
	if(count <= 0)
		return Disappear();
	label->SetText(count < 10 ? std::to_string(count) : "+9");
	if(Owner().IsActive())
		Owner().Get<Animator>()->Play(isMore ? "Increase" : "Decrease");
}
