/*
 * Reads one in-game item from its XML element, with one table for each struct that it fills.
 */
#include "data/InGameItemSettings.h"

#include "data/XmlFields.h"

static const XmlFields<InGameItemCost> PRICE_FIELDS = {
	{"type", &InGameItemCost::coinType},
	{"amount", &InGameItemCost::cost},
	{"itemCount", &InGameItemCost::itemCount},
};

static const XmlFields<InGameItemTimeCost> TIME_FIELDS = {
	{"amount", &InGameItemTimeCost::amount},
	{"itemCount", &InGameItemTimeCost::itemCount},
	{"maxAutoFillAmount", &InGameItemTimeCost::maxAutoFillCount},
};

static const XmlFields<InGameItemSettings> ITEM_FIELDS = {
	{"@key", &InGameItemSettings::key},
	{"name", &InGameItemSettings::name},
	{"settings/firstStartAmount", &InGameItemSettings::firstStartAmount},
	{"settings/maxAmount", &InGameItemSettings::maxAmount},
};

InGameItemSettings::InGameItemSettings(pugi::xml_node element) : extraData(element.child("extraData"))
{
	ITEM_FIELDS.Read(*this, element);
	// GameSettings::FindItem looks items up by key, so one without it could not be told apart.
	if(key.empty())
		throw FormatError("an in-game item has no key");
	const pugi::xml_node costs = element.child("cost");
	PRICE_FIELDS.Read(cost, costs.child("normal"));
	// Without a special price, offers use the normal one.
	specialCost = cost;
	// A special price starts from the defaults, so that nothing of the normal one mixes into it.
	if(const pugi::xml_node special = costs.child("special"))
		PRICE_FIELDS.Read(specialCost = {}, special);
	TIME_FIELDS.Read(timeCost, costs.child("time"));
}
