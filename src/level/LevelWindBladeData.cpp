/*
 * Maps a wind blade to and from its "wnd" element, with one field table for both directions.
 */
#include "level/LevelWindBladeData.h"

#include "level/LevelObjectFields.h"

// An angle of 0 can be left out because the member starts at 0 too. Size and blade count have
// other defaults and carry no such condition.
static const auto WIND_BLADE_FIELDS =
	LevelXml::ObjectFields<LevelWindBladeData>({}, {
													   {"s", &LevelWindBladeData::size},
													   {"a", &LevelWindBladeData::angle, LevelXml::IfNotZero},
													   {"bc", &LevelWindBladeData::bladeCount},
													   {"rt", &LevelWindBladeData::rotateType, LevelXml::IfNotZero},
												   });

LevelWindBladeData::LevelWindBladeData(pugi::xml_node element)
{
	LevelXml::Read(*this, WIND_BLADE_FIELDS, element);
}

std::string LevelWindBladeData::GetXMLString(bool forLevelEditor) const
{
	return LevelXml::Element("wnd", LevelXml::Write(*this, WIND_BLADE_FIELDS, forLevelEditor));
}
