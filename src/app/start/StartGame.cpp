/*
 * Sets up the full game: the services come first, then the component types of each part, and the
 * splash scene last. Each type is registered under the name by which scenes and templates refer to
 * it, so renaming one here breaks the data that uses it.
 */
#include "app/start/StartGame.h"

#include "app/Components.h"
#include "app/start/Loader.h"
#include "app/start/MainController.h"
#include "app/start/MainMenu.h"
#include "app/start/MenuController.h"
#include "app/start/NewsManager.h"
#include "app/start/PlayButton.h"
#include "app/start/Probes.h"
#include "app/start/SplashLoader.h"
#include "board/Components.h"
#include "engine/scene/World.h"
#include "play/Components.h"
#include "shape/Components.h"
#include "ui/Components.h"

std::unique_ptr<Services> StartGame()
{
	auto services = std::make_unique<Services>();
	RegisterAppComponents();
	RegisterShapeComponents();
	RegisterBoardComponents();
	RegisterUiComponents();
	RegisterPlayComponents();
	RegisterComponent<Loader>("Loader");
	RegisterComponent<MainController>("MainController");
	RegisterComponent<MainMenu>("MainMenu");
	RegisterComponent<MenuController>("MenuController");
	RegisterComponent<NewsManager>("NewsManager");
	RegisterComponent<PlayButton>("PlayButton");
	RegisterComponent<SplashLoader>("SplashLoader");
	RegisterProbes();
	// Nothing may be registered later than this if the scene needs it.
	World::LoadScene("Splash");
	return services;
}
