#pragma once

#include <optional>

#include "core/MainTimer.h"
#include "data/DataManager.h"
#include "engine/base/Clock.h"
#include "engine/base/FileWriter.h"
#include "level/Level.h"
#include "online/GSManager.h"
#include "support/TempFolder.h"

// A game without a window: a player in a new data folder, the game's own content, and a clock that only the test moves.
class GameFixture {
public:
	GameFixture()
	{
		Files::SetResourceFolder(BUILD_DIR "/resources");
		folder.AddKey(BUILD_DIR "/resources/game-data-key.xml");
		Clock::SetGmtSource([this] { return now; });
		Start();
	}
	~GameFixture()
	{
		Stop();
		Clock::SetGmtSource(nullptr);
	}

	// Everything is on the disk; then the program begins anew.
	void Restart()
	{
		Stop();
		Preferences::Reload();
		Start();
	}
	void Stop()
	{
		backEnd.reset();
		data.reset();
		timer.reset();
		Preferences::Save();
		FlushFiles();
	}
	void Start()
	{
		timer.emplace();
		data.emplace(*timer);
		backEnd.emplace(*data);
	}
	static void FlushFiles()
	{
		FileWriter::Finish();
		FileWriter::Update();
		FileWriter::Finish();
	}
	// Let real time pass: frames for the back end, seconds for the timers.
	void Pass(double seconds)
	{
		Clock::Advance(seconds);
		now += int64_t(seconds);
		timer->Tick(Clock::RealTime());
		backEnd->Update();
	}

	UserData &User() { return data->userData(); }

	TempFolder folder;
	int64_t now = 1700000000;
	std::optional<MainTimer> timer;
	std::optional<DataManager> data;
	std::optional<GSManager> backEnd;
};
