/*
 * Turns a bonus's type and percentage into text; the enabled flag does not show in it.
 */
#include "level/LevelBonusData.h"

#include "level/LevelXml.h"

std::string LevelBonusData::GetXMLString() const
{
	return LevelXml::Text(type) + "," + LevelXml::Text(percentage);
}
