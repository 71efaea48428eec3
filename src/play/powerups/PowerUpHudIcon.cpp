/*
 * Takes an icon away once, by its clip or directly.
 */
#include "play/powerups/PowerUpHudIcon.h"

void PowerUpHudIcon::Describe(Description<PowerUpHudIcon> &d)
{
	d.Field("icon", &PowerUpHudIcon::icon);
	d.Field("ring", &PowerUpHudIcon::ring);
	d.Method("OnDisapearAnimDidFinish", &PowerUpHudIcon::OnDisapearAnimDidFinish);
}

void PowerUpHudIcon::Disappear()
{
	if(!_isActive)
		return;
	_isActive = false;
	// The clip's end is what calls Remove, so without a clip it is called here.
	if(Owner().IsActive())
		Owner().Get<Animator>()->Play("Disappear");
	else
		Remove();
}
