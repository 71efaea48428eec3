/*
 * Shows the parts of a challenge as a row of indicators with links between them. Init sets the
 * whole row at once, while Complete and Fail run timed routines and return them, so that the
 * caller can wait for the end.
 */
#include "ui/popups/DailyChallengeParts.h"

#include "engine/scene/Sequence.h"
#include "ui/Popup.h"

using Status = DailyChallengePartStatus;

void DailyChallengeParts::Describe(Description<DailyChallengeParts> &d)
{
	d.Field("indicators", &DailyChallengeParts::indicators);
	d.Field("links", &DailyChallengeParts::links);
}

void DailyChallengeParts::Init(int currentPart)
{
	// Routines and the filling of a link would otherwise go on writing over the state set here.
	// With currentPart 1, three parts become Completed, Current and Locked, and link 0 is full.
	StopRoutines();
	filling.Stop();
	for(int i = 0; i < int(indicators.size()); ++i)
		indicators[i]->SetStatus(i < currentPart    ? Status::Completed
								 : i == currentPart ? Status::Current
													: Status::Locked,
			false);
	for(int i = 0; i < int(links.size()); ++i)
		SetLink(i, i < currentPart ? 1.f : 0.f);
}

void DailyChallengeParts::SetLink(int link, float shown)
{
	links[link]->shownMax.x = shown;
}

RunningRoutine DailyChallengeParts::Complete(int part)
{
	return Run(ShowCompleted(part));
}

RunningRoutine DailyChallengeParts::Fail(int part)
{
	return Run(ShowFailed(part));
}

Routine DailyChallengeParts::ShowCompleted(int part)
{
	co_await Wait::RealSeconds(1.f);
	Change(part, Status::Completed);
	co_await Wait::RealSeconds(DailyChallengePartIndicator::ANIMATION_TIME);
	// The last part has no link after it: with two links, part 2 ends here.
	if(part >= int(links.size()))
		co_return;
	filling = Sequence(this).Run(.3f, [this, part](float t) { SetLink(part, t); });
	// Longer than the .3 seconds of filling, so the link is full before the next part unlocks.
	co_await Wait::RealSeconds(.4f);
	Change(part + 1, Status::Current);
	co_await Wait::RealSeconds(DailyChallengePartIndicator::ANIMATION_TIME);
}

Routine DailyChallengeParts::ShowFailed(int part)
{
	co_await Wait::RealSeconds(1.f);
	Change(part, Status::Failed);
	co_await Wait::RealSeconds(DailyChallengePartIndicator::ANIMATION_TIME);
}

// It swells and lands with a thud.
void DailyChallengeParts::Change(int part, Status status)
{
	indicators[part]->SetStatus(status, true);
	// The shake comes .4 seconds into the change, and is left out when no popup lies above.
	Sequence(this).Wait(.4f).Then([this] {
		if(Popup *popup = Owner().GetAbove<Popup>())
			popup->Shake(.075f, .35f, 0.f);
	});
}
