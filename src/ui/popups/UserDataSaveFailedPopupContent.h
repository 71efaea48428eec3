#pragma once

#include "ui/PopupContent.h"

// Warns that the game could not be saved, and stays until it is.
class UserDataSaveFailedPopupContent : public PopupContent {
public:
	static void Describe(Description<UserDataSaveFailedPopupContent> &d);

protected:
	void Enabled() override;

private:
	void On_ButtonUp(Button *button);
};
