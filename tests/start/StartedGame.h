#pragma once

#include <gtest/gtest.h>

#include "engine/base/Preferences.h"
#include "engine/platform/Application.h"
#include "stagecraft/SceneController.h"
#include "start/StartGame.h"
#include "support/TempFolder.h"

// The program without a window and without sound, on the device of a new player.
class StartedGame : public testing::Test {
protected:
	void Start(NotificationManager::Service reminders = {})
	{
		// A program that begins knows nothing of scenes that were opened before.
		SceneController::LoadSceneWithLoader("", std::nullopt);
		Application::Start({.window = false, .sound = false});
		services = StartGame(std::move(reminders));
	}
	// The program ends at this moment, and begins anew.
	void Restart(NotificationManager::Service reminders = {})
	{
		Application::Stop();
		services.reset();
		Preferences::Reload();
		Start(std::move(reminders));
	}

	const TempFolder folder;
	std::unique_ptr<Services> services;
};
