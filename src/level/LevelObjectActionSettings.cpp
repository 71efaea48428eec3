/*
 * Reads and writes the settings for burning or vanishing by turns. The mode decides for the whole
 * element: with None, no field is written and the element stays empty.
 */
#include "level/LevelObjectActionSettings.h"

#include "core/ReadKind.h"
#include "level/LevelXml.h"

using Settings = LevelObjectActionSettings;

static const auto IfActive = [](const Settings &settings, const auto &) {
	return settings.actionMode != Settings::ActionMode::None;
};

// The mode has its own reader because it goes through GetObstacleMode, which takes a name or a
// number and gives None for other text.
static const LevelXml::Fields<Settings> ACTION_FIELDS = {
	{"fe",
		[](Settings &settings, pugi::xml_node element) {
			settings.actionMode = Settings::GetObstacleMode(LevelXml::InnerText(element));
		},
		[](const Settings &settings, std::string &text, bool) {
			if(settings.actionMode != Settings::ActionMode::None)
				text += LevelXml::Element("fe", LevelXml::Text(settings.actionMode));
		}},
	{"fi", &Settings::modeInterval, IfActive},
	{"fd", &Settings::modeDelay, IfActive},
	{"fo", &Settings::isModeOn, IfActive},
};

LevelObjectActionSettings::LevelObjectActionSettings(pugi::xml_node element)
{
	LevelXml::Read(*this, ACTION_FIELDS, element);
}

std::string LevelObjectActionSettings::GetXMLString(bool forLevelEditor) const
{
	return LevelXml::Element("set", LevelXml::Write(*this, ACTION_FIELDS, forLevelEditor));
}

Settings::ActionMode LevelObjectActionSettings::GetObstacleMode(std::string_view text)
{
	return ReadKind<ActionMode>(text);
}
