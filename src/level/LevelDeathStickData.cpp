/*
 * Reads and writes a death stick through one field table, which the constructor and GetXMLString
 * share.
 */
#include "level/LevelDeathStickData.h"

#include "level/LevelObjectFields.h"

// Here a is the direction of travel and ra the angle at which the turning starts, while r is the
// way it turns. The two angles are left out at 0, their default.
static const auto DEATH_STICK_FIELDS = LevelXml::ObjectFields<LevelDeathStickData>(
	{}, {
			{"l", &LevelDeathStickData::length},
			{"a", &LevelDeathStickData::angle, LevelXml::IfNotZero},
			{"ra", &LevelDeathStickData::rotationStartAngle, LevelXml::IfNotZero},
			{"r", &LevelDeathStickData::rotateType},
			{"s", &LevelDeathStickData::speed},
			{"set", &LevelDeathStickData::settings},
		});

LevelDeathStickData::LevelDeathStickData(pugi::xml_node element)
{
	LevelXml::Read(*this, DEATH_STICK_FIELDS, element);
}

std::string LevelDeathStickData::GetXMLString(bool forLevelEditor) const
{
	return LevelXml::Element("dr", LevelXml::Write(*this, DEATH_STICK_FIELDS, forLevelEditor));
}
