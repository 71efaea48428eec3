/*
 * Opens the home screen with its music, and shows the popups that belong there: the next level
 * after a win, and notices about an app update. An update notice never covers another popup; it
 * waits until the popup layer has gone and is then worked out afresh.
 */
#include "app/start/MenuController.h"

#include "app/MusicManager.h"
#include "app/QualityManager.h"
#include "app/SceneController.h"
#include "core/EventManager.h"
#include "data/DataManager.h"
#include "engine/scene/Template.h"
#include "ui/PopupController.h"
#include "ui/popups/PopupManager.h"

void MenuController::Describe(Description<MenuController> &d)
{
	d.Field("mainMenuPrefab", &MenuController::mainMenuPrefab);
}

void MenuController::Created()
{
	// An update may have been announced before this scene listened, so the stored state is looked
	// at once here.
	CheckAppUpdateNotice();
	QualityManager::GameInittedToHomeScreen();
	ShowMainMenu();
	MusicManager::Instance()->Play("Menu");
}

// Whoever comes from a won level finds the next one open.
void MenuController::FirstFrame()
{
	const auto level = SceneController::GetSceneArgument<int>("level_to_show");
	if(!level || !SceneController::GetSceneArgument<bool>("open_new_level").value_or(false))
		return;
	const DataManager &data = *DataManager::Instance();
	PopupManager::CreateLevelStartPopup(data.currentLevelSetName(), data.currentLevelMode(), *level, false)
		->Show(true, true);
}

void MenuController::Enabled()
{
	Listen(EventManager::OnAppUpdateRequired, [this] { ShowAppUpdatePopup(true); });
	Listen(EventManager::OnAppUpdateRecommended, [this] { ShowAppUpdatePopup(false); });
	Listen(EventManager::OnPopupLayerInvisible, [this] {
		// The flag is cleared before the check, since the check may set it again if another popup
		// is showing.
		if(std::exchange(isAppUpdateNoticeWaiting, false))
			CheckAppUpdateNotice();
	});
}

void MenuController::CheckAppUpdateNotice()
{
	const DataManager &data = *DataManager::Instance();
	// A required update takes precedence when both are set.
	if(data.appUpdateRequried() || data.appUpdateRecommended())
		ShowAppUpdatePopup(data.appUpdateRequried());
}

void MenuController::ShowAppUpdatePopup(bool isMajorUpdate)
{
	// Only the fact that a notice waits is kept, not its kind, which is read from the data again
	// later.
	if(PopupController::Instance()->visiblePopupCount() > 0)
		isAppUpdateNoticeWaiting = true;
	else
		PopupManager::CreateAppUpdate(isMajorUpdate)->Show(true, true);
}

void MenuController::ShowMainMenu()
{
	if(!mainMenu)
		mainMenu = Template::Instantiate(mainMenuPrefab)->Get<MainMenu>();
}
