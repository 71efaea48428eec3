#pragma once

#include <functional>
#include <map>
#include <sstream>

#include "board/IronEdge.h"
#include "board/Obstacle.h"
#include "board/Star.h"
#include "data/DataManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "online/AchievementManager.h"
#include "play/GameController.h"
#include "start/StartedGame.h"
#include "tools/driver/Script.h"

// The whole game without a window, played by script lines. Whatever it logs as an error fails the test.
class PlayedGame : public StartedGame {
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
	// Half as many frames as in a script, for tests that wait long.
	static void Wait(float seconds)
	{
		for(; seconds > 0.f; seconds -= 1.f / 30.f)
			Application::Frame(1. / 30., false);
	}
	static DataManager &Data() { return *DataManager::Instance(); }
	static GameController &Level() { return *Object::FindInScene("controller")->Get<GameController>(); }
	static PowerUpController &PowerUps() { return *Object::FindInScene("powerUpController")->Get<PowerUpController>(); }

	static void ClearBoard()
	{
		while(!Level().stars().empty())
			Level().RemoveObject(*Level().stars().front());
		while(!Level().obstacles().empty())
			Level().RemoveObject(*Level().obstacles().front());
		while(!Level().ironEdges().empty())
			Level().RemoveObject(*Level().ironEdges().front());
	}
	// The finger meets something that it must not touch.
	static void Hit() { Level().PlayerHadDamage(vec3(0.f)); }
	// Slash the whole board at that height.
	void SlashAt(float y) { Do("slash -4 " + std::to_string(y) + " 4 " + std::to_string(y) + " 0.05"); }
	// Cut a sliver off the upper end of the board.
	void Waste()
	{
		float top = -10.f;
		for(const ShapePoint &corner : Level().boundaryShape().Outline().points)
			top = std::max(top, corner.y);
		SlashAt(top - .1f);
	}
	// Do that on an empty board until so many slashes are left.
	void WasteSlashes(int left = 0)
	{
		ClearBoard();
		while(Level().remainingSlashCount() > left && !HasFatalFailure())
			Waste();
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
		SlashAt(.1f);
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

	using Places = std::map<std::string, vec2>;
	// What is resized must look like what is opened in such a window.
	void ExpectToFitTheWindow(const std::function<void()> &open, const std::function<Places()> &look)
	{
		const auto settled = [&] {
			Wait(1.f);
			return look();
		};
		for(const std::string size : {"540x1200", "900x1200"}) {
			SCOPED_TRACE(size);
			Do("resize 640x1136");
			open();
			const Places before = settled();
			Do("resize " + size);
			const Places resized = settled();
			EXPECT_NE(resized, before);
			open();
			const Places fresh = settled();
			ASSERT_EQ(resized.size(), fresh.size());
			for(const auto &[name, place] : fresh)
				EXPECT_LT(glm::distance(resized.at(name), place), .001f) << name;
		}
		Do("resize 640x1136");
	}
};
