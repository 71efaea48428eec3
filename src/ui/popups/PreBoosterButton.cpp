/*
 * Draws one booster place with its picture, count and use, where None becomes a lock on a disabled
 * button; set the type first, because it resets the badge but not the stored count or use.
 */
#include "ui/popups/PreBoosterButton.h"

void PreBoosterButton::Describe(Description<PreBoosterButton> &d)
{
	d.Base<Button>();
	d.Field("bg", &PreBoosterButton::bg);
	d.Field("icon", &PreBoosterButton::icon);
	d.Field("badge", &PreBoosterButton::badge);
}

void PreBoosterButton::SetBoosterType(BoosterType newType)
{
	type = newType;
	const bool isEmpty = type == BoosterType::None;
	isDisabled = isEmpty;
	bg->SetSprite(isEmpty ? "Button Booster Off" : "Button Booster");
	icon->SetSprite(isEmpty ? "Icon Lock" : "Booster " + std::string(NameOf(type)));
	badge->Reset();
	if(isEmpty)
		badge->Hide();
}

void PreBoosterButton::SetCount(int count)
{
	_count = count;
	badge->SetNumber(count);
}

void PreBoosterButton::SetIsUsed(bool used)
{
	_isUsed = used;
	badge->SetIsUsed(used);
}

// In world units, so a layout in local units has to divide by its own scale.
vec3 PreBoosterButton::size() const
{
	return bg ? bg->WorldBounds().Size() : vec3(0.f);
}
