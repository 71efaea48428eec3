#pragma once

#include <string>
#include <vector>

#include "level/LevelData.h"
#include "ui/popups/PreBoosterButton.h"

// The boosters that help from the start of a level, in a row. Popups that offer them have one; a press on a booster
// tells what it does.
class PreBoosterRow : public Component {
public:
	static void Describe(Description<PreBoosterRow> &d);

	// Three places: the boosters that are open to the player and of use in the level, then empty ones.
	void Init(LevelMode levelMode, const LevelData &level);

protected:
	void Enabled() override;

private:
	void Add(BoosterType type);
	void OnPreBoosterButtonUp(Button *button);
	void Arrange();

	std::vector<Ref<PreBoosterButton>> buttons;
};
