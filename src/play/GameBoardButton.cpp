/*
 * Adds a separate shadow object to a button and animates it along with presses. The shadow is
 * optional, and without it the button works as a plain one.
 */
#include "play/GameBoardButton.h"

void GameBoardButton::Describe(Description<GameBoardButton> &d)
{
	d.Base<Button>();
	d.Optional("shadow", &GameBoardButton::shadow);
	d.Field("shadowOffset", &GameBoardButton::shadowOffset);
}

void GameBoardButton::SetPostionAndScale(vec3 position, float scale)
{
	// Kept because the shadow's animations are shares of it: at rest scale .9, a press takes the
	// shadow to about .75.
	restingScale = scale;
	Owner().SetPosition(position);
	SetScale(scale);
	if(!shadow)
		return;
	shadow->SetPosition(vec3(vec2(position) + shadowOffset, 0.f));
	shadow->SetScale(vec3(scale, scale, 1.f));
}

void GameBoardButton::OnButtonDown()
{
	Button::OnButtonDown();
	ScaleShadow(.835f, .1f, Ease::InSine);
}

void GameBoardButton::OnButtonUp(bool byTouch)
{
	Button::OnButtonUp(byTouch);
	ScaleShadow(1.f, .35f, Ease::OutBounce);
}

// A finger that slides off brings the shadow back quickly, without the bounce of a release.
void GameBoardButton::OnButtonSwipeOut()
{
	Button::OnButtonSwipeOut();
	ScaleShadow(1.f, .1f, Ease::OutSine);
}

void GameBoardButton::ScaleShadow(float ratio, float seconds, float (*ease)(float))
{
	if(shadow)
		Sequence(this).To(ScaleOf(*shadow), vec3(restingScale * ratio, restingScale * ratio, 1.f), seconds).Ease(ease);
}
