/*
 * A button whose press depends on its type: a Switch flips between on and off, a Changer steps
 * through its items. Its pictures are parts of a template, made in Created; until then the setters
 * store their values and draw nothing, so Created applies them once the parts are there.
 */
#include "ui/CircleButton.h"

#include "engine/scene/Template.h"

void CircleButton::Describe(Description<CircleButton> &d)
{
	d.Base<Button>();
	d.Field("type", &CircleButton::SetType);
	d.Field("isOn", &CircleButton::SetOn);
	d.Field("items", &CircleButton::items);
	d.Field("itemSprites", &CircleButton::itemSprites);
	d.Field("icon", &CircleButton::icon);
	d.Field("background", &CircleButton::background);
}

void CircleButton::Created()
{
	Object *parts = Template::Instantiate("Circle Button", &Owner());
	bg = parts->Find("bg")->Get<SpriteRenderer>();
	iconRenderer = parts->Find("iconRenderer")->Get<SpriteRenderer>();
	offLabel = parts->Find("offLabel")->Get<SpriteRenderer>();
	if(!icon.empty())
		iconRenderer->SetSprite(icon);
	bg->SetSprite(background);
	SetOn(_isOn);
	SetCurrentSprite();
	// Comes last, because it may measure the button through size(), which needs bg.
	Button::Created();
}

void CircleButton::SetType(CircleButtonType type)
{
	// Before the type changes, since SetOn ignores all but a Switch: one that is off would
	// otherwise stay so.
	if(type != CircleButtonType::Switch)
		SetOn(true);
	_type = type;
}

void CircleButton::SetOn(bool on)
{
	if(_type != CircleButtonType::Switch)
		return;
	_isOn = on;
	if(!bg)
		return;
	offLabel->Owner().SetActive(!on);
	bg->SetSprite(on ? background : backgroundOff);
}

std::string CircleButton::currentItemName() const
{
	return items.empty() ? "" : items[itemIndex];
}

void CircleButton::SelectNextItem()
{
	// Wraps round: with three items, 2 is followed by 0.
	if(!items.empty())
		SetItemIndex((itemIndex + 1) % int(items.size()));
}

void CircleButton::SetItemIndex(int index)
{
	itemIndex = index;
	SetCurrentSprite();
}

void CircleButton::SetSelectedItem(const std::string &name)
{
	// An unknown name changes nothing.
	const auto found = std::find(items.begin(), items.end(), name);
	if(found != items.end())
		SetItemIndex(int(found - items.begin()));
}

void CircleButton::SetCurrentSprite()
{
	// A negative index turns huge as size_t and fails the test too. With fewer sprites than items,
	// the last picture stays.
	if(iconRenderer && size_t(itemIndex) < itemSprites.size())
		iconRenderer->SetSprite(itemSprites[itemIndex]);
}

vec3 CircleButton::size() const
{
	return bg ? bg->WorldBounds().Size() : vec3(0.f);
}

void CircleButton::OnButtonUp(bool byTouch)
{
	Button::OnButtonUp(byTouch);
	if(!byTouch)
		return;
	if(_type == CircleButtonType::Changer)
		SelectNextItem();
	else
		SetOn(!_isOn);
}
