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
	// The same with these boosters.
	void Init(const std::vector<BoosterType> &boosters);

protected:
	void Enabled() override;
	virtual void OnPreBoosterButtonUp(Button *button);

	std::vector<Ref<PreBoosterButton>> buttons;

private:
	void Add(BoosterType type);
	void Arrange();
};
