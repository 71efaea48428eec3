#pragma once

#include "map/LevelModeButton.h"

// The column of tabs at the right edge of the map screen.
class LevelModeButtonController : public Component {
public:
	// The tab of that set and mode, or none.
	LevelModeButton *GetButton(std::string_view levelSetName, LevelMode levelMode) const;
	// A new one below the others.
	LevelModeButton &AddButton(const std::string &levelSetName, LevelMode levelMode);
	void RemoveButton(LevelModeButton &button);
	std::vector<LevelModeButton *> buttons() const;

	void SetButtonSelected(std::string_view levelSetName, LevelMode levelMode);
	void SetAllButtonsActive(bool active);
	// Slide them in one after the other.
	void ShowButtons();

private:
	void Arrange();

	std::vector<Ref<LevelModeButton>> _buttons;
};
