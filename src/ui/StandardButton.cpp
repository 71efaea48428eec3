/*
 * Draws a button from its type, size, text and icon, and holds the glow effect that other buttons
 * can share. Until Created has taken the parts from the template, Refresh returns at once and
 * values set early just wait. Afterwards Refresh chooses the artwork and fills the label and icon,
 * then Place divides the width between them. SetPrice and SetButtonType go through other setters
 * and can change type or size on the way.
 */
#include "ui/StandardButton.h"

#include "core/Localization.h"
#include "engine/scene/Template.h"
#include "stagecraft/SceneUtils.h"

namespace {

constexpr float ICON_TEXT_SPACE = .065f;

struct SizeLook {
	vec2 touch;
	float textMargin;
};
// By ButtonSize.
constexpr SizeLook SIZES[] = {{{2.5f, .8f}, .215f}, {{2.3f, .67f}, .215f}, {{1.6f, .67f}, .2f}, {{1.f, .67f}, .14f}};

// The outlines of the texts, by ButtonType.
constexpr uint32_t OUTLINES[] = {0x1d5c14, 0x16467f, 0x7c1a12, 0x4a2690, 0x4d4858};

Color FromHex(uint32_t rgb)
{
	// Each shift brings one byte down and the mask cuts off the rest: 0x1d5c14 gives 29, 92 and
	// 20, over 255 about .114, .361 and .078.
	return Color(rgb >> 16 & 255, rgb >> 8 & 255, rgb & 255, 255) / 255.f;
}

}

void ButtonGlow::Show(Component &button, SpriteRenderer &glow, const std::string &sprite, vec3 scale)
{
	glow.SetSprite(sprite);
	// Must come before SetActive: a hidden glow fades in from zero opacity, a visible one goes on
	// from the colour it has.
	if(!glow.Owner().IsActive())
		glow.color = Color(1.f, 1.f, .309f, 0.f);
	glow.Owner().SetActive(true);
	fade = Sequence(&button)
			   .To(Field(glow, &SpriteRenderer::color), Color(1.f, 1.f, .309f, .4f), .25f)
			   .Ease(Ease::OutSine);
	// At scale .9 the pulse swings between 2.07 and 1.8, without end.
	const vec3 resting = scale * vec3(2.f, 2.f, 1.f);
	glow.Owner().SetScale(resting * vec3(1.15f, 1.15f, 1.f));
	pulse = Sequence(&button)
				.To(ScaleOf(glow.Owner()), resting, .75f)
				.Ease(Ease::InOutSine)
				.Loop(-1, Sequence::Repeat::BackAndForth);
}

void ButtonGlow::Hide(Component &button, SpriteRenderer &glow, vec3 scale)
{
	if(!glow.Owner().IsActive())
		return;
	// Takes the place of the endless pulse in the same member. The callback runs after Hide has
	// returned, so it keeps its own Ref and not the parameter.
	pulse = Sequence(&button)
				.To(ScaleOf(glow.Owner()), scale * vec3(.5f, .5f, 1.f), .2f)
				.Then([hidden = Ref(glow.Owner())] { hidden->SetActive(false); });
}

void StandardButton::Describe(Description<StandardButton> &d)
{
	d.Base<Button>();
	d.Field("type", &StandardButton::SetButtonType);
	d.Field("size", &StandardButton::SetButtonSize);
	d.Field("text", &StandardButton::SetText);
	d.Field("capitals", &StandardButton::isInCapitals);
	d.Field("icon", &StandardButton::SetIconByName);
	d.Field("iconScale", &StandardButton::SetIconScale);
	d.Field("iconAlignment", &StandardButton::SetIconAlignment);
	d.Field("iconEdgeMarginRatio", &StandardButton::SetIconEdgeMarginRatio);
	d.Field("textAlignment", &StandardButton::SetTextAlignment);
	d.Field("fontSize", &StandardButton::SetFontSize);
	d.Field("textMargin", &StandardButton::SetCustomTextMargin);
	d.Field("color", &StandardButton::SetColor);
	d.Field("textColor", &StandardButton::SetTextColor);
}

void StandardButton::Created()
{
	Object *parts = Template::Instantiate("Standard Button", &Owner());
	const auto part = [&](const char *name) { return parts->Find(name)->Get<SpriteRenderer>(); };
	bg = part("bg");
	shadow = part("shadow");
	glow = part("glow");
	icon = part("icon");
	label = parts->GetBelow<Label>();
	Refresh();
	Button::Created();
}

bool StandardButton::SetIconByName(const std::string &name)
{
	SetIcon(Sprite::Load(name));
	return bool(iconSprite);
}

void StandardButton::SetText(const std::string &text)
{
	_text = text;
	Refresh();
}

void StandardButton::SetPrice(const Price *price)
{
	SetButtonType(price ? ButtonType::Green : ButtonType::Off);
	// This writes to the label itself, so Created must have run. The text is then read back into
	// _text, because Refresh fills the label from there and would overwrite the price.
	Utils::SetPriceString(price, *label);
	SetText(label->Text());
}

void StandardButton::SetButtonType(ButtonType newType)
{
	type = newType;
	// Purple goes with Small, and Blue or Off with neither Big nor Mini. The new size stays when
	// the type changes again, and a later SetButtonSize is not checked against the type.
	const bool isOddSize = _size == ButtonSize::Big || _size == ButtonSize::Mini;
	if(type == ButtonType::Purple)
		return SetButtonSize(ButtonSize::Small);
	if((type == ButtonType::Blue || type == ButtonType::Off) && isOddSize)
		return SetButtonSize(ButtonSize::Normal);
	Refresh();
}

void StandardButton::SetButtonSize(ButtonSize size)
{
	_size = size;
	Refresh();
}

void StandardButton::SetIcon(std::shared_ptr<const Sprite> sprite)
{
	iconSprite = std::move(sprite);
	Refresh();
}

void StandardButton::SetIconScale(float scale)
{
	iconScale = scale;
	Refresh();
}

void StandardButton::SetIconAlignment(IconAlignment alignment)
{
	iconAlignment = alignment;
	Refresh();
}

void StandardButton::SetIconEdgeMarginRatio(float ratio)
{
	iconEdgeMarginRatio = ratio;
	Refresh();
}

void StandardButton::SetTextAlignment(TextAlignment alignment)
{
	textAlignment = alignment;
	Refresh();
}

void StandardButton::SetFontSize(float size)
{
	fontSize = size;
	Refresh();
}

void StandardButton::SetCustomTextMargin(float margin)
{
	customTextMargin = margin;
	Refresh();
}

void StandardButton::SetColor(Color value)
{
	color = value;
	Refresh();
}

void StandardButton::SetTextColor(Color value)
{
	textColor = value;
	Refresh();
}

vec3 StandardButton::size() const
{
	return bg ? bg->WorldBounds().Size() : vec3(0.f);
}

void StandardButton::Refresh()
{
	if(!bg)
		return;
	SetTouchSize(SIZES[int(_size)].touch);

	// The artwork of big buttons serves normal ones too, a little smaller.
	const bool isRed = type == ButtonType::Red, isOff = type == ButtonType::Off;
	const bool isShrunk = !isRed && !isOff && _size == ButtonSize::Normal;
	// A normal green button uses ButtonGreenBig at .9, a normal off one ButtonOffNormal at full
	// size, and a red one ButtonRedNormal whatever its size.
	const std::string drawnSize(isRed ? "Normal" : NameOf(isShrunk ? ButtonSize::Big : _size));
	const std::string picture = "Button" + std::string(NameOf(type)) + drawnSize;
	const float scale = isShrunk ? .9f : 1.f;
	bg->Owner().SetScale({scale, scale, 1.f});
	// For a pair without artwork the sprites already shown stay.
	if(Sprite::Exists(picture)) {
		bg->SetSprite(picture);
		shadow->SetSprite(isOff ? "" : "ButtonShadow" + (isRed ? "Big" : drawnSize));
		const float shadowScale = isRed ? .9f : scale;
		shadow->Owner().SetScale({shadowScale, shadowScale, 1.f});
	}

	bg->color = icon->color = color;
	// Capitals are made from the translation, so Translate gets _text unchanged.
	label->SetText(isInCapitals ? Localization::ToUpper(Localization::Translate(_text)) : _text);
	label->size = fontSize;
	label->color = color * textColor;
	label->outlineColor = FromHex(OUTLINES[int(type)]);
	icon->SetSprite(iconSprite);
	icon->Owner().SetScale({iconScale, iconScale, 1.f});
	// Last, as it measures the background's sprite and scale set above.
	Place();
}

void StandardButton::Place()
{
	const float width = bg->ShownSize().x * bg->Owner().Scale().x;
	// A negative custom margin stands for the table's.
	const float margin = customTextMargin >= 0.f ? customTextMargin : SIZES[int(_size)].textMargin;
	float left = margin - width / 2.f, right = width / 2.f - margin;
	if(iconSprite) {
		const float iconWidth = iconSprite->size.x * iconScale;
		const bool isLeft = iconAlignment == IconAlignment::Left;
		// Distance from the centre, mirrored for the left side. With a width of 2, an icon of .6
		// and a ratio of .05, x is .7 - .1 = .6; on the left the text then starts at .3 - .6 +
		// .065 = -.235. Without a text the icon sits in the middle.
		const float x = _text.empty() ? 0.f : (width - iconWidth) / 2.f - width * iconEdgeMarginRatio;
		icon->Owner().SetPosition({isLeft ? -x : x, 0.f, 0.f});
		if(isLeft)
			left = iconWidth / 2.f - x + ICON_TEXT_SPACE;
		else
			right = x - iconWidth / 2.f - ICON_TEXT_SPACE;
	}
	label->maxWidth = right - left;
	const bool isCentered = textAlignment == TextAlignment::Center;
	label->align = isCentered ? TextAlign::Center : TextAlign::Left;
	label->Owner().SetPosition({isCentered ? (left + right) / 2.f : left, label->Owner().Position().y, 0.f});
}

void StandardButton::SetAttractionAnimation(bool enabled, bool useGlow)
{
	Button::SetAttractionAnimation(enabled);
	if(!glow || !IsLive())
		return;
	const vec3 scale = bg->Owner().Scale() * vec3(.9f, .9f, 1.f);
	// Normal buttons borrow the big glow, whatever their type.
	const std::string_view size = NameOf(_size == ButtonSize::Normal ? ButtonSize::Big : _size);
	if(!enabled)
		light.Hide(*this, *glow, scale);
	else if(useGlow)
		light.Show(*this, *glow, "ButtonGlow" + std::string(size), scale);
}
