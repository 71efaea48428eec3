#pragma once

#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"
#include "ui/Button.h"
#include "ui/TextBadge.h"

// One of the tabs along the top of a popup. The selected one is bright and takes no touches.
class TabButton : public Button {
public:
	static void Describe(Description<TabButton> &d);

	void SetText(const std::string &text);
	bool isSelected() const { return _isSelected; }
	void Selected(bool status);
	void SetNewBadgeVisible(bool visible);

	vec3 size() const override;

protected:
	void Created() override;

private:
	void UpdateColors();

	bool _isSelected = false;
	std::string text;
	Ref<Label> label;
	Ref<SpriteRenderer> bgRenderer;
	Ref<TextBadge> badge;
	Color textColorOff{1.f}, textColorOn{.1686f, .07058f, .01568f, 1.f};
	Color bgColorOff{.1686f, .07058f, .01568f, 1.f}, bgColorOn{.99215f, .86666f, .24313f, 1.f};
};
