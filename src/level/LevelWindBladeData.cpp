#include "level/LevelWindBladeData.h"

#include "level/LevelObjectFields.h"

static const auto windBladeFields =
	LevelXml::ObjectFields<LevelWindBladeData>({}, {
													   {"s", &LevelWindBladeData::size},
													   {"a", &LevelWindBladeData::angle, LevelXml::IfNotZero},
													   {"bc", &LevelWindBladeData::bladeCount},
													   {"rt", &LevelWindBladeData::rotateType, LevelXml::IfNotZero},
												   });

LevelWindBladeData::LevelWindBladeData(pugi::xml_node element)
{
	LevelXml::Read(*this, windBladeFields, element);
}

std::string LevelWindBladeData::GetXMLString(bool forLevelEditor) const
{
	return LevelXml::Element("wnd", LevelXml::Write(*this, windBladeFields, forLevelEditor));
}
