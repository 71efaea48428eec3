/*
 * Builds one coin pack from its XML element. The caller supplies the coin type, and a pack without
 * an id is refused with a FormatError.
 */
#include "data/StoreCoinPack.h"

#include "data/XmlFields.h"

static const XmlFields<StoreCoinPack> COIN_PACK_FIELDS = {
	{"@id", &StoreCoinPack::id},
	{"name", &StoreCoinPack::name},
	{"sprite", &StoreCoinPack::spriteName},
	{"amount", &StoreCoinPack::amount},
	{"cost", &StoreCoinPack::cost},
};

StoreCoinPack::StoreCoinPack(CoinType coinType, pugi::xml_node element) : coinType(coinType)
{
	COIN_PACK_FIELDS.Read(*this, element);
	if(id.empty())
		throw FormatError("a coin pack has no id");
}
