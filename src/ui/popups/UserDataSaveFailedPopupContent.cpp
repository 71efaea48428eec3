/*
 * Lets the player retry a failed save and closes the popup once one succeeds.
 */
#include "ui/popups/UserDataSaveFailedPopupContent.h"

#include "core/EventManager.h"
#include "data/DataManager.h"

void UserDataSaveFailedPopupContent::Describe(Description<UserDataSaveFailedPopupContent> &d)
{
	d.Base<PopupContent>();
	d.Method("On_ButtonUp", &UserDataSaveFailedPopupContent::On_ButtonUp);
}

void UserDataSaveFailedPopupContent::Enabled()
{
	// The event closes it, not the button, so a save begun elsewhere does, too.
	Listen(EventManager::OnUserDataSaved, [this] { popup().Close(true, true); });
}

void UserDataSaveFailedPopupContent::On_ButtonUp(Button *)
{
	DataManager::Instance()->userData().Save();
}
