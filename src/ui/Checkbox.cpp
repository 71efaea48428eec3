/*
 * A button whose tick flips when a press ends over it; a cancelled press leaves it alone.
 */
#include "ui/Checkbox.h"

void Checkbox::Describe(Description<Checkbox> &d)
{
	d.Base<Button>();
	d.Field("isChecked", &Checkbox::SetChecked);
	d.Field("checkIconRenderer", &Checkbox::checkIconRenderer);
}

void Checkbox::Created()
{
	Button::Created();
	SetChecked(_isChecked);
}

void Checkbox::SetChecked(bool checked)
{
	_isChecked = checked;
	if(checkIconRenderer)
		checkIconRenderer->Owner().SetActive(checked);
}

void Checkbox::OnButtonUp(bool byTouch)
{
	Button::OnButtonUp(byTouch);
	// Receivers are told after this, so they read the new state.
	if(byTouch)
		SetChecked(!_isChecked);
}
