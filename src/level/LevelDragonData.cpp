/*
 * Reads and writes a dragon through one field table.
 */
#include "level/LevelDragonData.h"

#include "level/LevelObjectFields.h"

// The angle is the one field added here; at 0, its default, it is not written.
static const auto DRAGON_FIELDS =
	LevelXml::ObjectFields<LevelDragonData>({}, {
													{"a", &LevelDragonData::angle, LevelXml::IfNotZero},
												});

LevelDragonData::LevelDragonData(pugi::xml_node element)
{
	LevelXml::Read(*this, DRAGON_FIELDS, element);
}

std::string LevelDragonData::GetXMLString(bool forLevelEditor) const
{
	return LevelXml::Element("drg", LevelXml::Write(*this, DRAGON_FIELDS, forLevelEditor));
}
