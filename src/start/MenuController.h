#pragma once

#include <functional>

#include "engine/scene/World.h"
#include "map/MapMenu.h"
#include "start/MainMenu.h"

// Runs the scene in which the player is between levels: the home screen, and the map.
class MenuController : public Component {
public:
	static void Describe(Description<MenuController> &d);

	// Get ready what the player sees first, while the scene loads. See World::AddPreparer.
	static World::Preparation Prepare(const std::string &scene);

	// The home screen and the map come out of the clouds, unless nothing was shown before them.
	void ShowMainMenu();
	// See MapMenu.
	void ShowMap(int levelToShow, bool allowPopupAtStart, ShowReason showReason);

	// Clouds hide one of the two, or part before the other.
	bool IsChanging() const { return bool(clouds); }

protected:
	void Created() override;
	void Enabled() override;
	void FirstFrame() override;

private:
	// Get the rest ready while the player looks at what he sees first.
	Routine PrepareRest();
	// At once, or behind clouds. What is asked for meanwhile is forgotten.
	void Change(std::function<void()> view);
	void ShowAppUpdatePopup(bool isMajorUpdate);
	void CheckAppUpdateNotice();

	// There is a newer version, and the player hears of it when the popup that he looks at is gone.
	bool isAppUpdateNoticeWaiting = false;
	// Both are made when they are first needed; only one of them is on the screen.
	Ref<MainMenu> mainMenu;
	Ref<MapMenu> mapMenu;
	Ref<Object> clouds;
};
