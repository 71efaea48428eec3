/*
 * Keeps price, coin type, text and look as plain values and draws the button anew from them.
 * Created takes the parts from a template; the setters store a value and call Refresh, which picks
 * sprites, texts and colours and then has Place work out widths and positions. Until the parts
 * exist Refresh returns at once, so values set early wait for Created. The glow stands apart:
 * SetAttractionAnimation drives it through ButtonGlow.
 */
#include "ui/PurchaseButton.h"

#include "engine/scene/Template.h"

namespace {

constexpr float PRICE_COIN_SPACE = .06f, TEXT_PRICE_SPACE = .15f;
constexpr Color OUTLINE(.114f, .361f, .078f, 1.f), OUTLINE_OFF(.302f, .282f, .345f, 1.f);

struct PriceLook {
	const char *picture; // ends the names of the button's sprites
	float scale;
	vec2 touch;
	float fontSize;
};
// By PurchaseButtonSize.
constexpr PriceLook PRICE_LOOKS[] = {{"Big", .9f, {2.3f, .67f}, .46f}, {"Small", 1.f, {1.6f, .67f}, .42f}};

}

void PurchaseButton::Describe(Description<PurchaseButton> &d)
{
	d.Base<Button>();
	d.Field("size", &PurchaseButton::SetButtonSize);
	d.Field("coinType", &PurchaseButton::SetCoinType);
	d.Field("price", static_cast<void (PurchaseButton::*)(int)>(&PurchaseButton::SetPrice));
	d.Field("useFreeText", &PurchaseButton::SetUseFreeText);
	d.Field("text", &PurchaseButton::SetText);
	// The margins go straight into their fields without a Refresh, so they count from the next
	// layout on.
	d.Field("contentLeftMargin", &PurchaseButton::contentLeftMargin);
	d.Field("contentRightMargin", &PurchaseButton::contentRightMargin);
}

void PurchaseButton::Created()
{
	Object *parts = Template::Instantiate("Purchase Button", &Owner());
	const auto part = [&](const char *name) { return parts->Find(name)->Get<SpriteRenderer>(); };
	bg = part("bg");
	shadow = part("shadow");
	glow = part("glow");
	coinIcon = part("coinIcon");
	priceLabel = parts->Find("priceLabel")->Get<Label>();
	textLabel = parts->Find("textLabel")->Get<Label>();
	Refresh();
	Button::Created();
}

void PurchaseButton::SetPrice(int price)
{
	_price = price;
	Refresh();
}

void PurchaseButton::SetPrice(int price, CoinType type)
{
	// Stored directly, so that both changes cost one Refresh.
	coinType = type;
	SetPrice(price);
}

void PurchaseButton::SetCoinType(CoinType type)
{
	coinType = type;
	Refresh();
}

void PurchaseButton::SetUseFreeText(bool use)
{
	useFreeText = use;
	Refresh();
}

void PurchaseButton::SetText(const std::string &value)
{
	text = value;
	Refresh();
}

void PurchaseButton::SetButtonSize(PurchaseButtonSize size)
{
	_size = size;
	Refresh();
}

void PurchaseButton::SetPriceTextColor(Color color)
{
	priceTextColor = color;
	Refresh();
}

void PurchaseButton::SetCanPay(bool can)
{
	canPay = can;
	Refresh();
}

vec3 PurchaseButton::size() const
{
	return bg ? bg->WorldBounds().Size() : vec3(0.f);
}

void PurchaseButton::Refresh()
{
	if(!bg)
		return;
	const PriceLook &look = PRICE_LOOKS[int(_size)];
	bg->SetSprite((canPay ? "ButtonGreen" : "ButtonOff") + std::string(look.picture));
	shadow->SetSprite(std::string("ButtonShadow") + look.picture);
	bg->Owner().SetScale({look.scale, look.scale, 1.f});
	shadow->Owner().SetScale({look.scale, look.scale, 1.f});
	SetTouchSize(look.touch);

	// A price of 0 without useFreeText shows as the number 0 with its coin.
	const bool isFree = _price == 0 && useFreeText;
	coinIcon->SetSprite(isFree ? "" : std::string(NameOf(coinType)) + " Coin Icon");
	priceLabel->SetText(isFree ? "BUTTON/FREE" : std::to_string(_price));
	// Beside a text the price takes that text's font size, so that the two match.
	priceLabel->size = text.empty() ? look.fontSize : textLabel->size;
	priceLabel->color = priceTextColor;
	priceLabel->outlineColor = canPay ? OUTLINE : OUTLINE_OFF;
	textLabel->SetText(text);
	Place();
}

// From right to left: the coin, the price, the text.
void PurchaseButton::Place()
{
	const float half = bg->ShownSize().x * bg->Owner().Scale().x / 2.f;
	const float room = 2.f * half - contentLeftMargin - contentRightMargin;
	const float coin = coinIcon->GetSprite() ? coinIcon->ShownSize().x * coinIcon->Owner().Scale().x : 0.f;
	const float gap = coin > 0.f ? PRICE_COIN_SPACE : 0.f;
	// Where both texts are too long, they shrink alike.
	priceLabel->maxWidth = textLabel->maxWidth = 0.f;
	// Measured with the limits reset to 0, not with those of the last layout. With room 1.9, coin
	// .4, gap .06 and a text, free is 1.29; texts of .8 and 1.6 want 2.4, so the price gets .8 *
	// 1.29 / 2.4 = .43. What remains for the text below is 1.9 - .89 - .15 = .86, the same share
	// of 1.6.
	const float wanted = priceLabel->TextSize().x, beside = textLabel->TextSize().x;
	const float free = room - coin - gap - (text.empty() ? 0.f : TEXT_PRICE_SPACE);
	const float price = wanted * std::min(free / (wanted + beside), 1.f);
	priceLabel->maxWidth = price;
	const float content = price + gap + coin;

	// Without a text, price and coin are centred as one block; with one, they end at the right
	// margin.
	const float right = text.empty() ? content / 2.f : half - contentRightMargin;
	XOf(coinIcon->Owner()).set(right - coin / 2.f);
	XOf(priceLabel->Owner()).set(right - coin - gap - price / 2.f);
	textLabel->maxWidth = room - content - TEXT_PRICE_SPACE;
	XOf(textLabel->Owner()).set(contentLeftMargin - half + textLabel->maxWidth / 2.f);
}

void PurchaseButton::SetAttractionAnimation(bool enabled, bool useGlow)
{
	Button::SetAttractionAnimation(enabled);
	if(!glow || !IsLive())
		return;
	// A normal button gives .9 * .9 = .81 here, a small one 1; ButtonGlow multiplies it further.
	const vec3 scale = _size == PurchaseButtonSize::Small ? vec3(1.f) : bg->Owner().Scale() * vec3(.9f, .9f, 1.f);
	if(!enabled)
		light.Hide(*this, *glow, scale);
	else if(useGlow)
		light.Show(*this, *glow, std::string("ButtonGlow") + PRICE_LOOKS[int(_size)].picture, scale);
}
