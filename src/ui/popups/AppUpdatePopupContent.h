#pragma once

#include "engine/render/Label.h"
#include "ui/PopupContent.h"
#include "ui/StandardButton.h"

// Asks the player to get a newer version of the game. A major one cannot be put off.
class AppUpdatePopupContent : public PopupContent {
public:
	static void Describe(Description<AppUpdatePopupContent> &d);

	void Init(bool isMajorUpdate);

private:
	void On_ButtonUp(Button *button);

	Ref<SpriteRenderer> imageRenderer;
	Ref<Label> titleLabel, descLabel;
	Ref<StandardButton> updateButton, cancelButton;
};
