// What the player's progress costs: a save at the end of a level holds up a frame (the disk itself does not), and all
// loading happens before the first picture. Both with a game that has, and a player who has won, 430 levels.

#include <benchmark/benchmark.h>

#include <sstream>

#include "core/Crypto.h"
#include "core/FileUtils.h"
#include "core/Keys.h"
#include "support/GameFixture.h"

namespace {

constexpr int LEVELS = 430;

// The shipped game, its levels repeated until there are enough.
std::filesystem::path MakeFullGame(const std::filesystem::path &folder)
{
	namespace fs = std::filesystem;
	const fs::path shipped = BUILD_DIR "/resources";
	fs::create_directories(folder / "Data");
	fs::copy(shipped / "game-data-key.xml", folder);
	fs::copy(shipped / "Data", folder / "Data");
	Files::SetResourceFolder(folder);
	pugi::xml_document document;
	document.load_string(FileUtils::LoadEncryptedResources("Data/LevelData", Keys::GameData())->c_str());
	pugi::xml_node levels = document.document_element().child("levels");
	std::vector<pugi::xml_node> known(levels.begin(), levels.end());
	for(size_t i = known.size(); i < LEVELS; ++i)
		levels.append_copy(known[i % known.size()]);
	std::ostringstream text;
	document.save(text, "", pugi::format_raw);
	AtomicFile::Replace(folder / "Data/LevelData", Crypto::Encrypt(text.str(), Keys::GameData()));
	return folder;
}

void WinEverything(DataManager &data)
{
	for(const LevelMode mode : {LevelMode::Casual, LevelMode::Ninja})
		for(int level = 1; level <= LEVELS; ++level)
			data.LevelComplete(Level::mainLevelSetName, mode, level, 18000 + level, 3, 0);
}

}

static void SaveAtLevelEnd(benchmark::State &state)
{
	GameFixture game;
	WinEverything(*game.data);
	for(auto _ : state) {
		game.data->LevelComplete(Level::mainLevelSetName, LevelMode::Casual, 200, 20000, 3, 0);
		state.PauseTiming();
		GameFixture::FlushFiles();
		state.ResumeTiming();
	}
}
BENCHMARK(SaveAtLevelEnd)->Unit(benchmark::kMillisecond);

// For comparison: the levels' file alone, opened and parsed but not understood.
static void OpenLevelsFile(benchmark::State &state)
{
	GameFixture game;
	MakeFullGame(game.folder / "resources");
	for(auto _ : state) {
		const auto text = FileUtils::LoadEncryptedResources("Data/LevelData", Keys::GameData());
		pugi::xml_document document;
		benchmark::DoNotOptimize(document.load_buffer(text->data(), text->size()));
	}
}
BENCHMARK(OpenLevelsFile)->Unit(benchmark::kMillisecond);

static void LoadEverything(benchmark::State &state)
{
	GameFixture game;
	MakeFullGame(game.folder / "resources");
	WinEverything(*game.data);
	game.User().Save();
	game.Restart();
	for(auto _ : state) {
		state.PauseTiming();
		game.Stop();
		state.ResumeTiming();
		game.Start();
		if(game.data->GetTotalLevelCount(Level::mainLevelSetName) != LEVELS)
			state.SkipWithError("levels are missing");
	}
}
BENCHMARK(LoadEverything)->Unit(benchmark::kMillisecond);
