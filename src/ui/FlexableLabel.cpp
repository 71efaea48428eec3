/*
 * Stretches the middle of a background to its text and sets the two ends against it. Setting a
 * text stores it and then fits the parts, and creation fits them once more. The number variant
 * turns its number into such a text.
 */
#include "ui/FlexableLabel.h"

#include "engine/scene/Sequence.h"
#include "stagecraft/SceneUtils.h"

void FlexableLabel::Describe(Description<FlexableLabel> &d)
{
	d.Field("text", &FlexableLabel::SetText);
	d.Field("label", &FlexableLabel::label);
	d.Field("bgLeft", &FlexableLabel::bgLeft);
	d.Field("bgMid", &FlexableLabel::bgMid);
	d.Field("bgRight", &FlexableLabel::bgRight);
}

void FlexableLabel::Created()
{
	Fit();
}

void FlexableLabel::SetText(const std::string &text)
{
	if(text == _text)
		return;
	_text = text;
	Fit();
}

void FlexableLabel::SetColors(Color bgColor, Color labelColor)
{
	bgLeft->color = bgMid->color = bgRight->color = bgColor;
	label->color = labelColor;
}

void FlexableLabel::Fit()
{
	// The text may be set before the parts are there; it is kept, and Created fits it later.
	if(!label || !bgMid)
		return;
	// The parts overlap a little, so that no gap shows between them.
	constexpr float OVERLAP = .001f;
	const auto widthOf = [](const SpriteRenderer &part) { return part.GetSprite()->size.x; };
	const float caps = widthOf(*bgLeft) + widthOf(*bgRight), middle = widthOf(*bgMid);
	label->SetText(_text);
	// A text 1 wide, ends of .5 together and a middle of .4 give (1 - .2) / .4 = 2. The middle
	// does not shrink below its own width.
	const float stretch = std::max((Utils::GetTextWidth(*label, false) - .4f * caps) / middle, 1.f);
	bgMid->Owner().SetScale({stretch, 1.f, 1.f});
	XOf(bgLeft->Owner()).set(OVERLAP - (stretch * middle + widthOf(*bgLeft)) / 2.f);
	XOf(bgRight->Owner()).set((stretch * middle + widthOf(*bgRight)) / 2.f - OVERLAP);
}

void NumberBadge::Created()
{
	FlexableLabel::Created();
	SetText(std::to_string(_number));
}

void NumberBadge::SetNumber(int number)
{
	_number = number;
	SetText(std::to_string(number));
}
