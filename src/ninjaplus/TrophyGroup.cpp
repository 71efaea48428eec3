/*
 * Shows a count of its own, which changes at once or after a delay.
 */
#include "ninjaplus/TrophyGroup.h"

#include "engine/render/Camera.h"

void TrophyGroup::Describe(Description<TrophyGroup> &d)
{
	d.Field("trophyCountLabel", &TrophyGroup::trophyCountLabel);
	d.Field("trophyIcon", &TrophyGroup::trophyIcon);
}

void TrophyGroup::SetNumTrophies(int trophyCount)
{
	numTrophies = trophyCount;
	trophyCountLabel->SetText(std::to_string(trophyCount));
}

void TrophyGroup::AddTrophiesWithDelay(int toAdd, float delay)
{
	Sequence(this).Wait(delay).Then([this, toAdd] {
		// Adds to the count shown by then, so overlapping delays add up: 20 and two times 5 end at
		// 30.
		SetNumTrophies(numTrophies + toAdd);
		Owner().Get<Animator>()->Play("Increase");
	});
}

void TrophyGroup::SetRaised(bool raised)
{
	Owner().SetLayerBelow(raised ? Camera::OVERLAY_LAYER : 0);
}
