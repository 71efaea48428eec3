/*
 * Reads and writes a path through one table, whose order is also the order of the elements inside
 * "path"; each field is written unconditionally.
 */
#include "level/PathData.h"

#include "level/LevelXml.h"

static const LevelXml::Fields<PathData> PATH_FIELDS = {
	{"ps", &PathData::points},
	{"p", &PathData::positionOnPath},
	{"s", &PathData::spline},
	{"r", &PathData::reverseDir},
	{"c", &PathData::closed},
};

PathData::PathData(pugi::xml_node element)
{
	LevelXml::Read(*this, PATH_FIELDS, element);
}

std::string PathData::GetXMLString(bool forLevelEditor) const
{
	return LevelXml::Element("path", LevelXml::Write(*this, PATH_FIELDS, forLevelEditor));
}
