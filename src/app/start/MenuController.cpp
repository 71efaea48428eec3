#include "app/start/MenuController.h"

#include "app/MusicManager.h"
#include "app/QualityManager.h"
#include "engine/scene/Template.h"

void MenuController::Created()
{
	QualityManager::GameInittedToHomeScreen();
	ShowMainMenu();
	MusicManager::Instance()->Play("Menu");
}

void MenuController::ShowMainMenu()
{
	if(!mainMenu)
		mainMenu = Template::Instantiate("Home")->Get<MainMenu>();
}
