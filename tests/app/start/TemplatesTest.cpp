/*
 * Starts the game without window or sound and runs the check of every template on it.
 */
#include "app/start/StartGame.h"
#include "engine/platform/Application.h"
#include "engine/scene/EveryTemplate.h"
#include "support/TempFolder.h"

namespace {

TEST(TemplatesTest, EveryTemplateOfTheGameWorks)
{
	const TempFolder home;
	ASSERT_TRUE(Application::Start({.window = false, .sound = false}));
	StartGame();
	ExpectEveryTemplateWorks();
	Application::Stop();
}

}
