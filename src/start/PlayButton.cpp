/*
 * Plays the gong's animation in place of the base button's scaling, and tells the receiver, if
 * there is one, when the animation has finished.
 */
#include "start/PlayButton.h"

void PlayButton::Describe(Description<PlayButton> &d)
{
	d.Base<Button>();
	d.Method("OnGongAnimDidFinish", &PlayButton::OnGongAnimDidFinish);
}

void PlayButton::Created()
{
	Button::Created();
	scaleAnimation = false;
	animator = Owner().Get<Animator>();
}

void PlayButton::OnButtonDown()
{
	Button::OnButtonDown();
	animator->SetTrigger("Gong");
}

void PlayButton::OnGongAnimDidFinish()
{
	if(receiverObject)
		receiverObject->Send("OnGongAnimDidFinish");
}
