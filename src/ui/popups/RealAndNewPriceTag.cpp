/*
 * Writes both prices, and when the tag of the real price is inactive, centres the new price in
 * height and enlarges it.
 */
#include "ui/popups/RealAndNewPriceTag.h"

#include "stagecraft/SceneUtils.h"

constexpr float LARGER = 1.4f;

void RealAndNewPriceTag::Describe(Description<RealAndNewPriceTag> &d)
{
	d.Field("realPriceTag", &RealAndNewPriceTag::realPriceTag);
	d.Field("newPriceLabel", &RealAndNewPriceTag::newPriceLabel);
}

void RealAndNewPriceTag::Init(const Price *realPrice, const Price *newPrice)
{
	realPriceTag->SetPrice(realPrice);
	Utils::SetPriceString(newPrice, *newPriceLabel);
	// The tag's state after SetPrice decides the layout, so this check has to follow it.
	if(realPriceTag->Owner().IsActive())
		return;
	Object &label = newPriceLabel->Owner();
	label.SetPosition({label.Position().x, 0.f, label.Position().z});
	label.SetScale(LARGER);
}
