/*
 * Shows the offer of an update in one of two forms and opens the game's page in the store when the
 * player agrees. Init picks texts and buttons by whether the update is a major one, while the
 * picture depends on the player's current mode alone. Agreeing leaves the popup open; the other
 * button closes it.
 */
#include "ui/popups/AppUpdatePopupContent.h"

#include "core/Config.h"
#include "data/DataManager.h"
#include "engine/platform/Application.h"

void AppUpdatePopupContent::Describe(Description<AppUpdatePopupContent> &d)
{
	d.Base<PopupContent>();
	d.Field("imageRenderer", &AppUpdatePopupContent::imageRenderer);
	d.Field("titleLabel", &AppUpdatePopupContent::titleLabel);
	d.Field("descLabel", &AppUpdatePopupContent::descLabel);
	d.Field("updateButton", &AppUpdatePopupContent::updateButton);
	d.Field("cancelButton", &AppUpdatePopupContent::cancelButton);
	d.Method("On_ButtonUp", &AppUpdatePopupContent::On_ButtonUp);
}

void AppUpdatePopupContent::Init(bool isMajorUpdate)
{
	// Hidden for both kinds: a minor update is put off with the cancel button.
	popup().ShowCloseButton(false);
	const bool isNinja = DataManager::Instance()->userData().currentLevelMode() == LevelMode::Ninja;
	imageRenderer->SetSprite(isNinja ? "Ninja Success 3" : "Master Success 3");
	titleLabel->SetText(isMajorUpdate ? "UPDATE_APP/MAJOR_UPDATE" : "UPDATE_APP/NEW_UPDATE");
	descLabel->SetText(isMajorUpdate ? "UPDATE_APP/MAJOR_UPDATE_TEXT" : "UPDATE_APP/NEW_UPDATE_TEXT");
	cancelButton->Owner().SetActive(!isMajorUpdate);
	// Without the cancel button beside it, the update button moves to the middle.
	if(isMajorUpdate)
		XOf(updateButton->Owner()).set(0.f);
}

void AppUpdatePopupContent::On_ButtonUp(Button *button)
{
	if(button->buttonName() == "Update")
		Application::OpenAddress(std::string("market://details?id=") + Config::googlePlayId);
	else
		popup().Close(true, true);
}
