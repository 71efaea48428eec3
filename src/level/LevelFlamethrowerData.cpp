/*
 * Reads and writes a flamethrower through one field table, used by the constructor and
 * GetXMLString alike.
 */
#include "level/LevelFlamethrowerData.h"

#include "level/LevelObjectFields.h"

// The size has no condition. The others are left out at values that match a new flamethrower's
// defaults, such as a delay of 0 or a flame that starts off.
static const auto FLAMETHROWER_FIELDS = LevelXml::ObjectFields<LevelFlamethrowerData>(
	{}, {
			{"s", &LevelFlamethrowerData::size},
			{"a", &LevelFlamethrowerData::angle, LevelXml::IfNotZero},
			{"rt", &LevelFlamethrowerData::rotateType, LevelXml::IfNotZero},
			{"fon", &LevelFlamethrowerData::flameOn, LevelXml::IfSet},
			{"fd", &LevelFlamethrowerData::flameDelay, LevelXml::IfPositive},
			{"fdon", &LevelFlamethrowerData::flameDurationOn, LevelXml::IfPositive},
			{"fdoff", &LevelFlamethrowerData::flameDurationOff, LevelXml::IfPositive},
		});

LevelFlamethrowerData::LevelFlamethrowerData(pugi::xml_node element)
{
	LevelXml::Read(*this, FLAMETHROWER_FIELDS, element);
}

std::string LevelFlamethrowerData::GetXMLString(bool forLevelEditor) const
{
	return LevelXml::Element("ft", LevelXml::Write(*this, FLAMETHROWER_FIELDS, forLevelEditor));
}
