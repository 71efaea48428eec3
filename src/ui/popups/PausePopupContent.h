#pragma once

#include "ui/CircleButton.h"
#include "ui/PopupContent.h"
#include "ui/StandardButton.h"
#include "ui/popups/PlayedLevel.h"

// The break in a level: go on, start over or give up, and switch sound and music. The level stands still for as long as
// any popup is there.
class PausePopupContent : public PopupContent {
public:
	static void Describe(Description<PausePopupContent> &d);

	void Init(PlayedLevel &level);

	void OnExitScreen() override;
	void OnCloseButtonPressed() override;

private:
	void On_ButtonUp(Button *button);
	void Restart();
	void EndGame();

	Ref<PlayedLevel> gameController;
	bool firstSoundSet = true, firstMusicSet = true;
	Ref<CircleButton> btnMusic, btnSound;
};
