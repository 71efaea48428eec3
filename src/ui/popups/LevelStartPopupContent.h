#pragma once

#include "ui/PopupContent.h"
#include "ui/StandardButton.h"
#include "ui/popups/LevelStartShowcase.h"
#include "ui/popups/PreBoosterRow.h"

// Opens from the map before a level: what it holds, the boosters for it, and the button that begins it.
class LevelStartPopupContent : public PopupContent {
public:
	static void Describe(Description<LevelStartPopupContent> &d);

	// openByUser is false when the map opened it by itself.
	void Init(const std::string &levelSetName, LevelMode levelMode, int level, bool openByUser);

	void OnCloseButtonPressed() override;

protected:
	// Show what the level holds.
	virtual void Fill();
	virtual void StartLevel();

	int level = 0;
	Ref<LevelStartShowcase> showcase;

private:
	void On_ButtonUp(Button *button);
	void Log(const std::string &event) const;

	std::string levelSetName;
	LevelMode levelMode = LevelMode::Casual;
	bool popupOpenedByUser = true;
	bool hasStarted = false;

	Ref<PreBoosterRow> boosterContainer;
	Ref<StandardButton> btnPlay;
};
