#pragma once

#include "core/Price.h"
#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"
#include "ui/Button.h"

NAMED_ENUM(ButtonType, Green, Blue, Red, Purple, Off)
NAMED_ENUM(ButtonSize, Big, Normal, Small, Mini)
NAMED_ENUM(IconAlignment, Left, Right)
NAMED_ENUM(TextAlignment, Left, Center)

// The light behind a button that wants to be pressed.
class ButtonGlow {
public:
	// Shine in the shape of that sprite, as large as a button of that scale.
	void Show(Component &button, SpriteRenderer &glow, const std::string &sprite, vec3 scale);
	void Hide(Component &button, SpriteRenderer &glow, vec3 scale);

private:
	Sequence pulse, fade;
};

// The button with a text that stands in most popups: a colour, a size and, if wanted, an icon beside the text.
class StandardButton : public Button {
public:
	static void Describe(Description<StandardButton> &d);

	const std::string &text() const { return _text; }
	// A term or any other text. It shrinks to fit.
	void SetText(const std::string &text);
	// What the shop asks for a product; "N/A" and no colour when it does not sell it.
	void SetPrice(const Price *price);
	// Some colours come in some sizes only; the size then changes with them.
	void SetButtonType(ButtonType type);
	void SetButtonSize(ButtonSize size);
	ButtonType buttonType() const { return type; }
	ButtonSize buttonSize() const { return _size; }
	// None takes the icon away.
	void SetIcon(std::shared_ptr<const Sprite> icon);
	void SetIconScale(float scale);
	void SetIconAlignment(IconAlignment alignment);
	// The room between icon and edge, as a share of the button's width.
	void SetIconEdgeMarginRatio(float ratio);
	void SetTextAlignment(TextAlignment alignment);
	// The height of the text's line.
	void SetFontSize(float size);
	// The room between the text and the button's edges; negative is the usual.
	void SetCustomTextMargin(float margin);

	// Tints the whole, and the text alone besides.
	void SetColor(Color color);
	void SetTextColor(Color color);

	vec3 size() const override;
	void SetAttractionAnimation(bool enabled) override { SetAttractionAnimation(enabled, true); }
	void SetAttractionAnimation(bool enabled, bool useGlow);

protected:
	void Created() override;

private:
	bool SetIconByName(const std::string &name);
	// Bring all parts in line with the fields.
	void Refresh();
	void Place();

	ButtonType type = ButtonType::Green;
	ButtonSize _size = ButtonSize::Normal;
	std::string _text;
	bool isInCapitals = false;
	float fontSize = .42f;
	float customTextMargin = -1.f;
	std::shared_ptr<const Sprite> iconSprite;
	float iconScale = 1.f;
	float iconEdgeMarginRatio = .1f;
	IconAlignment iconAlignment = IconAlignment::Left;
	TextAlignment textAlignment = TextAlignment::Center;
	Color color{1.f}, textColor{1.f};

	Ref<SpriteRenderer> bg, shadow, glow, icon;
	Ref<Label> label;
	ButtonGlow light;
};
