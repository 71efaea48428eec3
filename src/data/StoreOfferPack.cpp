/*
 * Reads a store bundle from XML. Plain values go through a field table, while boosters and goods
 * come as flat lists of numbers that ReadItems turns into typed pairs. GetVGood later searches the
 * list that the constructor filled.
 */
#include "data/StoreOfferPack.h"

#include <algorithm>

#include "data/XmlFields.h"

using Pack = StoreOfferPack;

static const XmlFields<Pack> OFFER_PACK_FIELDS = {
	{"@id", &Pack::id},
	{"name", &Pack::name},
	{"title", &Pack::title},
	{"buttonTitle", &Pack::buttonTitle},
	{"sloganForDiscount", &Pack::sloganForDiscount},
	{"iapKey", &Pack::iapKey},
	{"iapKeyForDiscount", &Pack::iapKeyForDiscount},
	{"discountPercent", &Pack::discountPercentage},
	{"colorSet", &Pack::colorSet},
	{"items@order", &Pack::itemDisplayOrder},
	{"items/coins", &Pack::hardCoinCount},
};

// Pairs of a count and a type. Types from typeCount on are passed over.
template<class Item>
static std::vector<Item> ReadItems(pugi::xml_node node, int typeCount)
{
	const std::vector<int> numbers = Utils::ConvertToIntArray(node.child_value());
	// A lone number is let through and gives no item, as the loop needs two; three numbers throw.
	if(numbers.size() % 2 != 0 && numbers.size() > 1)
		throw FormatError(std::string(node.name()) + " are pairs of a count and a type");
	std::vector<Item> items;
	// The count comes first. With a typeCount of 3, the numbers 5, 1, 2, 7 give one item of type 1
	// and count 5; the pair 2, 7 is dropped.
	for(size_t i = 0; i + 1 < numbers.size(); i += 2)
		if(numbers[i + 1] >= 0 && numbers[i + 1] < typeCount)
			items.push_back({decltype(Item::type)(numbers[i + 1]), numbers[i]});
	return items;
}

Pack::StoreOfferPack(pugi::xml_node element) : hidden(element.attribute("hidden").value() == std::string_view("true"))
{
	OFFER_PACK_FIELDS.Read(*this, element);
	const pugi::xml_node items = element.child("items");
	boosters = ReadItems<OfferPackBooster>(items.child("boosters"), int(EnumValues<BoosterType>.size()));
	// NO_ADS is the last type, so the bound is 3. A type added behind it would be dropped until
	// this bound moves.
	vGoods = ReadItems<OfferPackVGoods>(items.child("vGoods"), int(VGoodType::NO_ADS) + 1);
}

Pack::OfferPackVGoods Pack::GetVGood(VGoodType type) const
{
	// Of several goods of the same type, the first one counts.
	const auto it = std::ranges::find(vGoods, type, &OfferPackVGoods::type);
	return it != vGoods.end() ? *it : OfferPackVGoods();
}
