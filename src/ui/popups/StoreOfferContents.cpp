/*
 * Turns a pack into a centred row of icons, and for ShowGoods also into a line of text. GoodsOf,
 * or ShowBoosters itself, makes a list of items, and Show places an icon for each from left to
 * right, then centres the row and shrinks it if it is too wide.
 */
#include "ui/popups/StoreOfferContents.h"

#include <algorithm>

#include "core/Localization.h"
#include "engine/scene/Template.h"
#include "ui/popups/StoreOfferIcon.h"

constexpr float SPACE = .4f;

void StoreOfferContents::Describe(Description<StoreOfferContents> &d)
{
	d.Field("maxWidth", &StoreOfferContents::maxWidth);
}

std::vector<StoreOfferContents::Item> StoreOfferContents::GoodsOf(const StoreOfferPack &pack, bool withBoosters)
{
	using enum StoreOfferPack::VGoodType;
	// All kinds are added up: 2 of one and 3 of another give a single item with 5.
	int boosters = 0;
	for(const StoreOfferPack::OfferPackBooster &booster : pack.boosters)
		boosters += booster.count;
	const auto inWords = [](const char *one, const char *many, int count) {
		return Localization::Get(count == 1 ? one : many, count);
	};
	const int coins = pack.hardCoinCount;
	std::vector<Item> items;
	// The pack's display order decides both sequence and presence: goods it does not list are left
	// out, as are listed ones with a count of zero. Energy and no-ads items carry the count 0, so
	// their icons show no number.
	for(const std::string &entry : pack.itemDisplayOrder)
		if(entry == "INFINITE_ENERGY" && pack.GetVGood(INFINITE_ENERGY).count > 0)
			items.push_back({"Offer Energy", 0, Localization::Translate("PACKS/INFINITE_LIFE")});
		else if(entry == "NO_ADS" && pack.GetVGood(NO_ADS).count > 0)
			items.push_back({"No Adverts", 0, Localization::Translate("PACKS/NO_ADS")});
		else if(entry == "POWER_UPS" && withBoosters && boosters > 0)
			items.push_back({"Offer Boosters", boosters, inWords("PACKS/X_POWER_UP", "PACKS/X_POWER_UPS", boosters)});
		else if(entry == "COINS" && coins > 0)
			items.push_back({"Offer Coins", coins, inWords("CURRENCY/X_COIN", "CURRENCY/X_COINS", coins)});
	return items;
}

std::string StoreOfferContents::ShowGoods(const StoreOfferPack &pack)
{
	const std::vector<Item> items = GoodsOf(pack, true);
	Show(items, true);
	std::string description;
	for(const Item &item : items)
		description += (description.empty() ? "" : ", ") + item.text;
	return description;
}

void StoreOfferContents::ShowOtherGoods(const StoreOfferPack &pack)
{
	Show(GoodsOf(pack, false), false);
}

void StoreOfferContents::ShowBoosters(const StoreOfferPack &pack)
{
	std::vector<Item> items;
	// These items have no text, since only ShowGoods reads it.
	for(const auto &[type, count] : pack.boosters)
		if(count > 0)
			items.push_back({"Booster " + std::string(NameOf(type)), count, {}});
	Show(items, false);
}

void StoreOfferContents::Show(const std::vector<Item> &items, bool showPlus)
{
	float x = 0.f;
	std::vector<Object *> parts;
	for(const Item &item : items) {
		// Only the first item has x at 0, so gaps and plus signs fall between items. Two icons of
		// width 1 get centres .5 and 1.9 with the plus at 1.2, and x ends at 2.4.
		if(x > 0.f) {
			if(showPlus) {
				parts.push_back(Template::Instantiate("Store Offer Plus", &Owner()));
				parts.back()->SetPosition({x + SPACE / 2.f, 0.f, -.05f});
			}
			x += SPACE;
		}
		parts.push_back(Template::Instantiate("Store Offer Icon", &Owner()));
		StoreOfferIcon &icon = *parts.back()->Get<StoreOfferIcon>();
		icon.Init(item.sprite, item.count);
		icon.Owner().SetPosition({x + icon.width() / 2.f, 0.f, 0.f});
		x += icon.width();
	}
	// Half the width is taken off each part, so the row is centred on its owner: the icons above
	// move to -.7 and .7, the plus to 0.
	for(Object *part : parts)
		part->SetPosition(part->Position() - vec3(x / 2.f, 0.f, 0.f));
	// x is in the row's own units, hence the scale. A row of 2.4 with a limit of 1.8 gets scale
	// .75. An empty row has x 0 and never reaches the division.
	if(maxWidth > 0.f && x * Owner().Scale().x > maxWidth)
		Owner().SetScale(maxWidth / x);
}
