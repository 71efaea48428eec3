/*
 * Maps a star to and from its "str" element through one shared field table, and compares two stars
 * by what takes effect.
 */
#include "level/LevelStarData.h"

#include "level/LevelObjectFields.h"

static const auto STAR_FIELDS = LevelXml::ObjectFields<LevelStarData>(
	{
		{"t", &LevelStarData::type},
	},
	{
		{"at", &LevelStarData::angleType},
		{"a1", &LevelStarData::angle},
		{"a2", &LevelStarData::angleStart},
	});

LevelStarData::LevelStarData(pugi::xml_node element)
{
	LevelXml::Read(*this, STAR_FIELDS, element);
}

std::string LevelStarData::GetXMLString(bool forLevelEditor) const
{
	return LevelXml::Element("str", LevelXml::Write(*this, STAR_FIELDS, forLevelEditor));
}

// Looser than operator==: two Random stars at the same place are equal even if one still holds an
// angle of 10 and the other of 50.
bool LevelStarData::IsEqual(const LevelStarData &star) const
{
	if(type != star.type || position != star.position || angleType != star.angleType)
		return false;
	switch(angleType) {
	case StartAngleType::Random:
		return true;
	case StartAngleType::Range:
		return angle == star.angle && angleStart == star.angleStart;
	case StartAngleType::Particular:
		return angle == star.angle;
	}
	// Reached only if angleType holds none of the values above.
	return false;
}
