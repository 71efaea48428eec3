#include <algorithm>
#include <benchmark/benchmark.h>
#include <chrono>
#include <ctime>
#include <epoxy/gl.h>
#include <thread>

#include "engine/platform/Application.h"
#include "engine/render/Graphics.h"
#include "stagecraft/SceneController.h"
#include "start/MenuController.h"
#include "start/StartGame.h"
#include "support/TempFolder.h"

namespace {

using Clock = std::chrono::steady_clock;

// Draw a frame, and wait until the next one is due. What it took in milliseconds.
double DrawFrame()
{
	const Clock::time_point start = Clock::now();
	Application::Frame(1. / 60.);
	glFinish();
	const Clock::time_point end = Clock::now();
	std::this_thread::sleep_until(start + std::chrono::microseconds(16667));
	return std::chrono::duration<double, std::milli>(end - start).count();
}

// Draw until the scene is there and has been seen. The longest frame in milliseconds.
double DrawUntil(const std::string &scene)
{
	double longest = 0.;
	for(bool isThere = false; !isThere;) {
		isThere = World::SceneName() == scene;
		longest = std::max(longest, DrawFrame());
	}
	return longest;
}

// From the program's start to the first picture of the home screen, and from there through the loading screen:
// what the player waits for, and how long the picture stands still meanwhile. He has played before, so his key is
// there. Set GLIBC_TUNABLES as the game does.
void FromStartToHome(benchmark::State &state)
{
	const TempFolder home;
	home.AddKey(BUILD_DIR "/resources/game-data-key.xml");
	for(auto _ : state) {
		const Clock::time_point start = Clock::now();
		Application::Start({.window = false});
		Graphics::StartWithoutWindow();
		const auto services = StartGame();
		DrawUntil("Menu");
		state.counters["to_home_cpu_ms"] = double(std::clock()) / CLOCKS_PER_SEC * 1000.;
		state.counters["to_home_ms"] = std::chrono::duration<double, std::milli>(Clock::now() - start).count();
		Object::FindInScene("Home")->GetAbove<MenuController>()->ShowMap(0, false, ShowReason::PlayerStartsGame);
		double longest = 0.;
		while(!Object::FindInScene("Map Menu"))
			longest = std::max(longest, DrawFrame());
		state.counters["map_opens_ms"] = longest;
		SceneController::LoadGame("Main", LevelMode::Casual, 1);
		state.counters["loader_opens_ms"] = DrawUntil("Loader");
		state.counters["loading_longest_ms"] = DrawUntil("Game");
		SceneController::LoadMap(1, true, ShowReason::PlayerQuitLevel);
		state.counters["back_to_map_longest_ms"] = DrawUntil("Menu");
		Application::Stop();
	}
}
BENCHMARK(FromStartToHome)->Unit(benchmark::kMillisecond)->Iterations(1)->UseRealTime();

}
