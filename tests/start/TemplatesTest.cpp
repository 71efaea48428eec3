/*
 * Starts the program without window or sound and tries each template of the game in it, with Menu
 * set as the loading screen's goal.
 */
#include "engine/platform/Application.h"
#include "engine/scene/EveryTemplate.h"
#include "stagecraft/SceneController.h"
#include "start/StartGame.h"
#include "support/TempFolder.h"

namespace {

TEST(TemplatesTest, EveryTemplateOfTheGameWorks)
{
	const TempFolder home;
	ASSERT_TRUE(Application::Start({.window = false, .sound = false}));
	const auto services = StartGame();
	// The loading screen needs to know where to go.
	SceneController::LoadSceneWithLoader("Menu", {});
	ExpectEveryTemplateWorks();
	Application::Stop();
}

}
