#pragma once

#include "engine/render/Label.h"
#include "engine/render/SpriteRenderer.h"

NAMED_ENUM(IconBadgeType, None, ItemCount, CoinCount, Ok, Failed)

// What stands beside a picture: how many there are, or how something went.
struct IconBadgeSettings {
	IconBadgeType type = IconBadgeType::None;
	int number = 0;
};

// The picture of something that is bought, sold or given, with a badge.
class ItemBuyPopupIcon : public Component {
public:
	static void Describe(Description<ItemBuyPopupIcon> &d);

	void SetIcon(const std::string &sprite);
	// A single piece needs no number.
	void SetBadge(IconBadgeSettings settings);

private:
	Ref<SpriteRenderer> iconSpriteRenderer, badge;
	Ref<Label> badgeLabel, coinCountLabel;
};
