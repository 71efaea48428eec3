#pragma once

#include <vector>

#include "core/GameTypes.h"
#include "ui/Button.h"

// For those who make the game: buttons in the upper right corner that set each quality level by itself, at once.
// Nothing of it is stored.
class QualityPanel : public Component {
public:
	static void Describe(Description<QualityPanel> &d);

	// Show the panel, on all screens to come too, or take it away.
	static void SetVisible(bool visible);

protected:
	void Created() override;
	void Enabled() override;

private:
	struct Choice {
		Ref<Object> button;
		QualityLevel QualityLevelSettings::*setting;
		QualityLevel level;
	};

	void Place();
	void Mark(QualityLevelSettings settings);
	void On_ButtonUp(Button *button);

	std::vector<Choice> choices;
};
