#include "ui/LoaderAnimation.h"

#include "engine/scene/Describe.h"

void LoaderAnimation::Describe(Description<LoaderAnimation> &d)
{
	d.Field("playOnAwake", &LoaderAnimation::playOnAwake);
}

void LoaderAnimation::Created()
{
	if(playOnAwake)
		Show(0.f);
}

void LoaderAnimation::Show(float delay)
{
	pending = Sequence(this).Wait(delay).Then([this] { Owner().Get<Animator>()->SetTrigger("Show"); });
}

void LoaderAnimation::Hide(bool withAnimation)
{
	pending.Stop();
	Owner().Get<Animator>()->SetTrigger(withAnimation ? "Hide" : "Hide Quick");
}
