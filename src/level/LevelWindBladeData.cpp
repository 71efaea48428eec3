#include "level/LevelWindBladeData.h"

#include "level/LevelObjectFields.h"

static const auto fields =
	LevelXml::ObjectFields<LevelWindBladeData>({}, {
													   {"s", &LevelWindBladeData::size},
													   {"a", &LevelWindBladeData::angle, LevelXml::IfPositive},
													   {"bc", &LevelWindBladeData::bladeCount},
													   {"rt", &LevelWindBladeData::rotateType, LevelXml::IfNotZero},
												   });

LevelWindBladeData::LevelWindBladeData(pugi::xml_node element)
{
	LevelXml::Read(*this, fields, element);
}

std::string LevelWindBladeData::GetXMLString(bool forLevelEditor) const
{
	return LevelXml::Element("wnd", LevelXml::Write(*this, fields, forLevelEditor));
}
