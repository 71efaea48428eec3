#include "level/LevelDragonData.h"

#include "level/LevelObjectFields.h"

static const auto fields =
	LevelXml::ObjectFields<LevelDragonData>({}, {
													{"a", &LevelDragonData::angle, LevelXml::IfPositive},
												});

LevelDragonData::LevelDragonData(pugi::xml_node element)
{
	LevelXml::Read(*this, fields, element);
}

std::string LevelDragonData::GetXMLString(bool forLevelEditor) const
{
	return LevelXml::Element("drg", LevelXml::Write(*this, fields, forLevelEditor));
}
