/*
 * Builds a tab from a template and colours it by whether it is selected. Text and selection may be
 * set before or after Created. The setters store the value and touch the parts only once the label
 * is there, and Created applies what was stored.
 */
#include "ui/TabButton.h"

#include "engine/scene/Template.h"

void TabButton::Describe(Description<TabButton> &d)
{
	d.Base<Button>();
	d.Field("text", &TabButton::SetText);
	d.Field("selected", &TabButton::Selected);
	d.Field("textColorOff", &TabButton::textColorOff);
	d.Field("textColorOn", &TabButton::textColorOn);
	d.Field("bgColorOff", &TabButton::bgColorOff);
	d.Field("bgColorOn", &TabButton::bgColorOn);
}

void TabButton::Created()
{
	Object *parts = Template::Instantiate("Tab Button", &Owner());
	label = parts->Find("label")->Get<Label>();
	bgRenderer = parts->Find("bgRenderer")->Get<SpriteRenderer>();
	badge = parts->Find("badge")->Get<TextBadge>();
	label->SetText(text);
	UpdateColors();
	Button::Created();
}

void TabButton::SetText(const std::string &value)
{
	text = value;
	if(label)
		label->SetText(text);
}

void TabButton::Selected(bool status)
{
	// Both flags move together, so deselecting a tab also enables it again, whatever had disabled
	// it.
	_isSelected = isDisabled = status;
	UpdateColors();
}

void TabButton::SetNewBadgeVisible(bool visible)
{
	badge->ShowAsNew(visible);
}

void TabButton::UpdateColors()
{
	if(!label)
		return;
	label->color = _isSelected ? textColorOn : textColorOff;
	bgRenderer->color = _isSelected ? bgColorOn : bgColorOff;
}

vec3 TabButton::size() const
{
	// Zero until Created has found the background.
	return bgRenderer ? bgRenderer->WorldBounds().Size() : vec3(0.f);
}
