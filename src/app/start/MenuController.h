#pragma once

#include "app/start/MainMenu.h"

// Runs the scene in which the player is between levels: the home screen, and the map.
class MenuController : public Component {
public:
	void ShowMainMenu();

protected:
	void Created() override;

private:
	Ref<MainMenu> mainMenu;
};
