/*
 * Keeps the tabs of the map screen in one column and finds them by level set and mode. The list
 * holds them from top to bottom; adding or removing one changes the list and then stacks all of
 * them anew. Selecting, enabling and sliding in go through the same list.
 */
#include "map/LevelModeButtonController.h"

#include "engine/scene/Template.h"
#include "level/Level.h"
#include "ui/EventPicture.h"

namespace {

constexpr float GAP = .2f;
constexpr float ICON_WIDTH = 1.26f; // of an event's own

}

std::vector<LevelModeButton *> LevelModeButtonController::buttons() const
{
	std::vector<LevelModeButton *> all;
	for(const Ref<LevelModeButton> &button : _buttons)
		all.push_back(button.Get());
	return all;
}

LevelModeButton *LevelModeButtonController::GetButton(std::string_view levelSetName, LevelMode levelMode) const
{
	for(const Ref<LevelModeButton> &button : _buttons)
		if(button->levelSetName() == levelSetName && button->levelMode() == levelMode)
			return button.Get();
	return nullptr;
}

LevelModeButton &LevelModeButtonController::AddButton(const std::string &levelSetName, LevelMode levelMode)
{
	// An event without pictures of its own gets "Tab Event" and, while locked, "Tab Event Off".
	const std::string usual =
		levelSetName == Level::mainLevelSetName ? "Tab " + std::string(NameOf(levelMode)) : "Tab Event";
	const auto icon = [&](const char *own, const std::string &name) {
		const auto picture = LoadEventPicture(levelSetName, own, ICON_WIDTH);
		return picture ? picture : Sprite::Load(name);
	};
	auto &button = *Template::Instantiate("Level Mode Button", &Owner())->Get<LevelModeButton>();
	button.Init(levelSetName, levelMode, icon("map_tab", usual), icon("map_tab_off", usual + " Off"));
	// Has to follow Init, since it shows one of the icons given there.
	button.Unlocked(true);
	_buttons.push_back(button);
	Arrange();
	return button;
}

void LevelModeButtonController::RemoveButton(LevelModeButton &button)
{
	// Taken out of the list before it is destroyed, so that Arrange does not reach a tab that is
	// gone.
	std::erase(_buttons, Ref(button));
	button.Destroy();
	Arrange();
}

void LevelModeButtonController::Arrange()
{
	float y = 0.f;
	for(const Ref<LevelModeButton> &button : _buttons) {
		// Here y is a tab's upper edge, while MoveTo takes its middle. Two tabs of height 1 come
		// to stand at -.5 and -1.7.
		button->MoveTo(y - button->height() / 2.f);
		y -= button->height() + GAP;
	}
}

void LevelModeButtonController::SetButtonSelected(std::string_view levelSetName, LevelMode levelMode)
{
	// Each tab is told, so the one selected before lets go. If the wanted one is locked, none is
	// selected.
	for(const Ref<LevelModeButton> &button : _buttons)
		button->SetSelected(button->levelSetName() == levelSetName && button->levelMode() == levelMode);
}

void LevelModeButtonController::SetAllButtonsActive(bool active)
{
	for(const Ref<LevelModeButton> &button : _buttons)
		button->SetActive(active);
}

void LevelModeButtonController::ShowButtons()
{
	float delay = .1f;
	for(const Ref<LevelModeButton> &button : _buttons) {
		// The first tab starts after .1 seconds, the third after .3.
		button->Show(delay);
		delay += .1f;
	}
}
