#pragma once

#include <string>
#include <vector>

#include "engine/render/SpriteRenderer.h"
#include "ui/Button.h"

NAMED_ENUM(CircleButtonType, Button, Switch, Changer)

// A round button with a picture. As a switch it is on or off; as a changer it steps through a list of choices.
class CircleButton : public Button {
public:
	static void Describe(Description<CircleButton> &d);

	CircleButtonType type() const { return _type; }
	// A switch that becomes something else is switched on first.
	void SetType(CircleButtonType type);

	bool isOn() const { return _isOn; }
	// Only switches can be off.
	void SetOn(bool on);

	// The name of the choice; empty when there are none.
	std::string currentItemName() const;
	void SelectNextItem();
	void SetItemIndex(int index);
	// A name that no choice has changes nothing.
	void SetSelectedItem(const std::string &name);

	vec3 size() const override;

protected:
	void Created() override;
	void OnButtonUp(bool byTouch) override;

private:
	void SetCurrentSprite();

	CircleButtonType _type = CircleButtonType::Button;
	bool _isOn = true;
	int itemIndex = 0;
	// The choices, and the sprite of each. Without sprites the picture stays.
	std::vector<std::string> items, itemSprites;
	std::string icon;
	std::string background = "Circle Blue", backgroundOff = "Circle Off";
	Ref<SpriteRenderer> iconRenderer, offLabel, bg;
};
