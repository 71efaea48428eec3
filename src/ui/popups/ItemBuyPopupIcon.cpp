/*
 * Shows a picture with a number or a mark beside it. SetBadge sets both labels and the badge on
 * each call, so a new setting replaces the old one.
 */
#include "ui/popups/ItemBuyPopupIcon.h"

void ItemBuyPopupIcon::Describe(Description<ItemBuyPopupIcon> &d)
{
	d.Field("icon", &ItemBuyPopupIcon::SetIcon);
	d.Field("iconSpriteRenderer", &ItemBuyPopupIcon::iconSpriteRenderer);
	d.Field("badge", &ItemBuyPopupIcon::badge);
	d.Field("badgeLabel", &ItemBuyPopupIcon::badgeLabel);
	d.Field("coinCountLabel", &ItemBuyPopupIcon::coinCountLabel);
}

void ItemBuyPopupIcon::SetIcon(const std::string &sprite)
{
	iconSpriteRenderer->SetSprite(sprite);
}

void ItemBuyPopupIcon::SetBadge(IconBadgeSettings settings)
{
	using enum IconBadgeType;
	const bool isMany = settings.number >= 2;
	const std::string number = "x" + std::to_string(settings.number);
	coinCountLabel->SetText(settings.type == CoinCount && isMany ? number : "");
	badgeLabel->SetText(settings.type == ItemCount ? number : "");
	// Ok and Failed ignore the number. CoinCount uses its own label without a badge: 5 coins give
	// "x5", a single one gives an empty text.
	badge->Owner().SetActive(settings.type == Ok || settings.type == Failed || (settings.type == ItemCount && isMany));
	badge->SetSprite(settings.type == Ok ? "Badge Ok" : settings.type == Failed ? "Badge Failed" : "Badge Number");
}
