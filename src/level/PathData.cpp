#include "level/PathData.h"

#include "level/LevelXml.h"

static const LevelXml::Fields<PathData> pathFields = {
	{"ps", &PathData::points},
	{"p", &PathData::positionOnPath},
	{"s", &PathData::spline},
	{"r", &PathData::reverseDir},
	{"c", &PathData::closed},
};

PathData::PathData(pugi::xml_node element)
{
	LevelXml::Read(*this, pathFields, element);
}

std::string PathData::GetXMLString(bool forLevelEditor) const
{
	return LevelXml::Element("path", LevelXml::Write(*this, pathFields, forLevelEditor));
}
