/*
 * Builds a grid of buttons, a column for each quality setting and a row for each level, and
 * colours those in force. A press copies the current settings, changes one member and hands them
 * to QualityManager; recolouring is left to OnQualitySettingsChanged. Created fills choices, on
 * which Mark and On_ButtonUp both rely.
 */
#include "ui/QualityPanel.h"

#include "core/Device.h"
#include "core/EventManager.h"
#include "engine/render/Label.h"
#include "engine/scene/Template.h"
#include "stagecraft/QualityManager.h"

namespace {

struct Quality {
	const char *name;
	// A pointer to member, so that one loop can read or write whichever setting a button stands
	// for.
	QualityLevel QualityLevelSettings::*setting;
};

constexpr Quality QUALITIES[] = {
	{"Game", &QualityLevelSettings::gameQuality},
	{"Material", &QualityLevelSettings::materialQuality},
	{"Particle", &QualityLevelSettings::particleQuality},
};
constexpr vec2 BUTTON_SIZE{1.2f, .3f};
// From the upper right corner of the screen to the panel's.
constexpr vec2 MARGIN{.1f, .6f};
constexpr Color IN_FORCE{.5f, 1.f, .4f, 1.f};

}

void QualityPanel::Describe(Description<QualityPanel> &d)
{
	d.Method("On_ButtonUp", &QualityPanel::On_ButtonUp);
}

void QualityPanel::SetVisible(bool visible)
{
	static Ref<Object> panel;
	if(visible == bool(panel))
		return;
	if(!visible)
		return panel->Destroy();
	panel = Template::Instantiate("Quality Panel");
	panel->Persist();
}

void QualityPanel::Created()
{
	for(size_t column = 0; column < std::size(QUALITIES); ++column)
		for(const auto &level : EnumValues<QualityLevel>) {
			Object &button = *Template::Instantiate("Quality Panel Button", &Owner());
			button.SetName(QUALITIES[column].name + (" " + std::string(level.name)));
			// Columns end at the panel's origin and rows go down from it: the three columns lie at
			// -2.5, -1.5 and -.5 button widths. The casts come before the subtraction because
			// size_t would wrap below zero.
			const vec2 place(float(column) - float(std::size(QUALITIES)) + .5f, -float(level.value) - .5f);
			button.SetPosition(vec3(place * BUTTON_SIZE, 0.f));
			button.GetBelow<Label>()->SetText(button.Name());
			choices.push_back({button, QUALITIES[column].setting, level.value});
		}
}

void QualityPanel::Enabled()
{
	Listen(EventManager::OnScreenChanged, &QualityPanel::Place);
	Listen(EventManager::OnQualitySettingsChanged, &QualityPanel::Mark);
	// The events tell of later changes, so the first place and colours are set by hand.
	Place();
	Mark(QualityManager::qualitySettings());
}

void QualityPanel::Place()
{
	const vec2 corner(Device::orthoScreenWidth() / 2.f, Device::orthoScreenHeight() / 2.f);
	Owner().SetPosition(vec3(corner - MARGIN, Owner().Position().z));
}

void QualityPanel::Mark(QualityLevelSettings settings)
{
	for(const Choice &choice : choices)
		choice.button->GetBelow<Label>()->color = settings.*choice.setting == choice.level ? IN_FORCE : Color(1.f);
}

void QualityPanel::On_ButtonUp(Button *button)
{
	// Starting from the settings in force keeps the other two as they are.
	QualityLevelSettings settings = QualityManager::qualitySettings();
	for(const Choice &choice : choices)
		if(choice.button.Get() == &button->Owner())
			settings.*choice.setting = choice.level;
	QualityManager::SetQualitySettings(settings);
}
