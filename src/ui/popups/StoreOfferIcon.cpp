/*
 * Shows a sprite with an optional count on it.
 */
#include "ui/popups/StoreOfferIcon.h"

void StoreOfferIcon::Describe(Description<StoreOfferIcon> &d)
{
	d.Field("iconRenderer", &StoreOfferIcon::iconRenderer);
	d.Field("label", &StoreOfferIcon::label);
}

void StoreOfferIcon::Init(const std::string &sprite, int count)
{
	// The sprite comes first, because the label's position below is derived from its shown size.
	iconRenderer->SetSprite(sprite);
	label->SetText(count > 0 ? "<#ffd600>x</color>" + std::to_string(count) : "");
	// In the lower right corner.
	const vec2 half = iconRenderer->ShownSize() / 2.f;
	label->Owner().SetPosition({half.x * .7f, -.64f * half.y, -.02f});
}
