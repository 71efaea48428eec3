#pragma once

#include <gtest/gtest.h>
#include <sstream>

#include "board/IronEdge.h"
#include "board/Obstacle.h"
#include "board/Star.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Preferences.h"
#include "engine/base/Random.h"
#include "engine/platform/Application.h"
#include "online/AchievementManager.h"
#include "play/GameController.h"
#include "start/StartGame.h"
#include "support/TempFolder.h"
#include "tools/driver/Script.h"

// The whole game without a window, played by script lines. Whatever it logs as an error fails the test.
class PlayedGame : public testing::Test {
protected:
	PlayedGame()
	{
		Random::Seed(1);
		folder.AddKey(BUILD_DIR "/resources/game-data-key.xml");
		Script::StepDate();
		Start();
		Do("skip-tutorials\nwait 0.1");
		// Nobody is signed in, so that no announcement of an achievement is among the counted objects.
		AchievementManager::Init({[] { return std::string(); }, nullptr, nullptr, nullptr});
	}
	~PlayedGame() override
	{
		Application::Stop();
		Clock::SetGmtSource(nullptr);
		EXPECT_EQ(Log::TakeErrors(), std::vector<std::string>());
	}

	void Start()
	{
		Application::Start({.window = false, .sound = false});
		services = StartGame();
	}
	// The program ends at this moment, and begins anew.
	void Restart()
	{
		Application::Stop();
		services.reset();
		Preferences::Reload();
		Start();
	}
	void Do(const std::string &lines)
	{
		std::istringstream script(lines);
		ASSERT_TRUE(Script().Play(script, "script"));
	}
	void Open(int level, LevelMode mode = LevelMode::Casual)
	{
		Do("scene Game level_set_name=Main level_mode=" + std::to_string(int(mode)) +
			" level=" + std::to_string(level));
		// The old scene is still there in this frame.
		Do("wait 0.1\nuntil playing");
	}
	static GameController &Level() { return *Object::FindInScene("controller")->Get<GameController>(); }

	static void ClearBoard()
	{
		while(!Level().stars().empty())
			Level().RemoveObject(*Level().stars().front());
		while(!Level().obstacles().empty())
			Level().RemoveObject(*Level().obstacles().front());
		while(!Level().ironEdges().empty())
			Level().RemoveObject(*Level().ironEdges().front());
	}
	// Win the running stage with one slash.
	void WinStage()
	{
		if(Boss *boss = Level().boss())
			boss->Hit(boss->hitPoint() - 1.f, 0.f);
		else
			while(Level().targetPercent() < .98f)
				Level().OnExtraBambooPowerUpUsed();
		ClearBoard();
		Do("slash -4 0.1 4 0.1 0.05");
		ASSERT_NE(Level().status(), GameStatus::Playing);
	}
	// Open a level at the fight that ends it. The stars have left, so that every cut goes through.
	void Meet(int level)
	{
		Open(level);
		while(!Level().boss() && !HasFatalFailure()) {
			WinStage();
			Do("wait 2.5\nuntil playing");
		}
		ClearBoard();
	}

	const TempFolder folder;
	std::unique_ptr<Services> services;
};
