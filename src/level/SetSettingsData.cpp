/*
 * Reads a level set's settings; grouping elements such as "visual" only sort the fields, which all
 * fill the same record.
 */
#include "level/SetSettingsData.h"

#include "level/LevelXml.h"

using Set = SetSettingsData;

// An element whose children are further fields of the same record.
static LevelXml::Field<Set> Group(std::string_view tag, LevelXml::Fields<Set> fields)
{
	// The writer is empty and calling it would throw, so a table with groups serves reading only.
	return {tag, [fields](Set &set, pugi::xml_node element) { LevelXml::Read(set, fields, element); }, nullptr};
}

static const LevelXml::Fields<Set> SET_FIELDS = {
	{"name", &Set::name},
	Group("visual", {{"bg", &Set::backgroundName}, {"particle", &Set::ambianceParticleName}}),
	Group("shape", {{"pId", &Set::shapePresetId}, {"mesh", &Set::meshSettings}}),
	Group("editor", {{"color",
						[](Set &set, pugi::xml_node element) {
							set.editorColor = Utils::ParseColor(LevelXml::InnerText(element), false);
						},
						nullptr}}),
};

SetSettingsData::SetSettingsData(pugi::xml_node element)
{
	LevelXml::Read(*this, SET_FIELDS, element);
}
