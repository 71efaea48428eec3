/*
 * Writes a number and centres it together with its icon.
 */
#include "ui/EnergyCostLabel.h"

void EnergyCostLabel::Describe(Description<EnergyCostLabel> &d)
{
	d.Field("label", &EnergyCostLabel::label);
	d.Field("icon", &EnergyCostLabel::icon);
	d.Field("space", &EnergyCostLabel::space);
}

void EnergyCostLabel::SetCount(int count)
{
	Show();
	label->SetText(std::to_string(count));
	const float iconWidth = icon->WorldBounds().Size().x / Owner().WorldScale().x;
	const float width = label->TextSize().x + space + iconWidth;
	const auto move = [](Object &part, float x) {
		const vec3 place = part.Position();
		part.SetPosition({x, place.y, place.z});
	};
	// With a text of .3, a space of .1 and an icon of .4, the width is .8: the text starts at -.4
	// and the icon's middle is at .2.
	move(label->Owner(), -width / 2.f);
	move(icon->Owner(), (width - iconWidth) / 2.f);
}
