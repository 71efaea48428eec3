/*
 * Turns calls to show and hide into triggers of an animator. Showing waits in a sequence, and
 * isShown becomes true when that sequence fires its trigger.
 */
#include "ui/LoaderAnimation.h"

#include "engine/scene/Describe.h"

void LoaderAnimation::Describe(Description<LoaderAnimation> &d)
{
	d.Field("playOnAwake", &LoaderAnimation::playOnAwake);
	d.Field("playCutFirst", &LoaderAnimation::playCutFirst);
	d.Field("playShortVersion", &LoaderAnimation::playShortVersion);
}

void LoaderAnimation::Created()
{
	Animator &animator = *Owner().Get<Animator>();
	animator.SetFlag("Cut First", playCutFirst);
	animator.SetFlag("Short Back", playShortVersion);
	if(playOnAwake)
		Show(0.f);
}

void LoaderAnimation::Show(float delay)
{
	pending = Sequence(this).Wait(delay).Then([this] {
		isShown = true;
		Owner().Get<Animator>()->SetTrigger("Show");
	});
}

void LoaderAnimation::Hide(bool withAnimation)
{
	// Drops a Show that still waits, so it cannot start after the hiding.
	pending.Stop();
	// A second Hide finds false here and sends no trigger.
	if(std::exchange(isShown, false))
		Owner().Get<Animator>()->SetTrigger(withAnimation ? "Hide" : "Hide Quick");
}
