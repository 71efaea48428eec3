#include "data/InGameItemSettings.h"

#include "data/XmlFields.h"

static const XmlFields<InGameItemCost> priceFields = {
	{"type", &InGameItemCost::coinType},
	{"amount", &InGameItemCost::cost},
	{"itemCount", &InGameItemCost::itemCount},
};

static const XmlFields<InGameItemTimeCost> timeFields = {
	{"amount", &InGameItemTimeCost::amount},
	{"itemCount", &InGameItemTimeCost::itemCount},
	{"maxAutoFillAmount", &InGameItemTimeCost::maxAutoFillCount},
};

static const XmlFields<InGameItemSettings> itemFields = {
	{"@key", &InGameItemSettings::key},
	{"name", &InGameItemSettings::name},
	{"settings/firstStartAmount", &InGameItemSettings::firstStartAmount},
	{"settings/maxAmount", &InGameItemSettings::maxAmount},
};

InGameItemSettings::InGameItemSettings(pugi::xml_node element) : extraData(element.child("extraData"))
{
	itemFields.Read(*this, element);
	if(key.empty())
		throw FormatError("an in-game item has no key");
	const pugi::xml_node costs = element.child("cost");
	priceFields.Read(cost, costs.child("normal"));
	specialCost = cost;
	if(const pugi::xml_node special = costs.child("special"))
		priceFields.Read(specialCost = {}, special);
	timeFields.Read(timeCost, costs.child("time"));
}
