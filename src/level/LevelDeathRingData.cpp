/*
 * Reads and writes a death ring through one field table, so both directions share the same tags.
 */
#include "level/LevelDeathRingData.h"

#include "level/LevelObjectFields.h"

// An angle of 0 is not written, and 0 is also what a new ring starts with.
static const auto DEATH_RING_FIELDS =
	LevelXml::ObjectFields<LevelDeathRingData>({}, {
													   {"r", &LevelDeathRingData::radius},
													   {"a", &LevelDeathRingData::angle, LevelXml::IfNotZero},
													   {"s", &LevelDeathRingData::speed},
													   {"set", &LevelDeathRingData::settings},
												   });

LevelDeathRingData::LevelDeathRingData(pugi::xml_node element)
{
	LevelXml::Read(*this, DEATH_RING_FIELDS, element);
}

std::string LevelDeathRingData::GetXMLString(bool forLevelEditor) const
{
	return LevelXml::Element("dr", LevelXml::Write(*this, DEATH_RING_FIELDS, forLevelEditor));
}
