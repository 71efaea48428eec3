/*
 * Shows a former price with a slanting line through it, as long as the text needs.
 */
#include "ui/popups/OldPriceTag.h"

#include "stagecraft/SceneUtils.h"

void OldPriceTag::Describe(Description<OldPriceTag> &d)
{
	d.Field("label", &OldPriceTag::label);
	d.Field("overLine", &OldPriceTag::overLine);
}

void OldPriceTag::SetPrice(const Price *price)
{
	const bool isKnown = price && !price->text.empty();
	Owner().SetActive(isKnown);
	if(!isKnown)
		return;
	// The text goes in first, because the line is measured by it.
	Utils::SetPriceString(price, *label);
	// From the lower left to the upper right.
	const vec3 end(Utils::GetTextWidth(*label, true) * .6f, label->size * .18f, 0.f);
	// A text 2 wide is crossed from -1.2 to 1.2.
	overLine->points = {-end, end};
}
