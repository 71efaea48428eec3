/*
 * Fills the boss structures from XML nodes: tables pair an element name with a member, and a
 * constructor hands its node to the table. Data that a fight could not do without are refused with
 * a FormatError, so whoever reads the settings has to catch it.
 */
#include "data/BossData.h"

#include <algorithm>

#include "data/XmlFields.h"

static const XmlFields<BossSettings> LEVEL_FIELDS = {
	{"hp", &BossSettings::hitPoint},
	{"actionMin", &BossSettings::actionTimeMin},
	{"actionMax", &BossSettings::actionTimeMax},
	{"once", &BossSettings::actionOnceRatio},
};

static const XmlFields<BossBoosterData> BOOSTER_FIELDS = {
	{"@key", &BossBoosterData::key},
	{"cost", &BossBoosterData::cost},
	{"power", &BossBoosterData::power},
};

BossSettings::BossSettings(pugi::xml_node element) : other(element.child("other"))
{
	LEVEL_FIELDS.Read(*this, element);
}

BossData::BossData(pugi::xml_node element)
	: type(ParseEnum<BossType>(element.attribute("type").value()).value_or(BossType::None)),
	  name(element.child_value("name"))
{
	for(pugi::xml_node level : element.child("settings").children())
		settings.emplace_back(level);
	if(settings.empty())
		throw FormatError("boss " + name + " has no settings");
}

const BossSettings &BossData::GetBossSettings(int bossLevel) const
{
	// Needs at least one entry, which the XML constructor ensures. With three levels, 0 gives the
	// first entry, 2 the second and 5 the third.
	return settings[std::clamp<size_t>(bossLevel, 1, settings.size()) - 1];
}

// A missing coinType counts as soft coins.
BossBoosterData::BossBoosterData(pugi::xml_node element)
	: coinType(element.child_value("coinType") == std::string_view("1") ? CoinType::Hard : CoinType::Soft)
{
	BOOSTER_FIELDS.Read(*this, element);
	if(key.empty())
		throw FormatError("a boss booster has no key");
}
