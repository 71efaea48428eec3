/*
 * Starts the whole game without a window, walks by script from the menu to the map, and then times
 * one application frame for each step of scrolling. The same function runs with and without
 * drawing, which tells the cost of the logic from that of the picture.
 */
#include <algorithm>
#include <benchmark/benchmark.h>
#include <chrono>
#include <epoxy/gl.h>
#include <sstream>

#include "engine/platform/Application.h"
#include "start/StartGame.h"
#include "support/ManyLevels.h"
#include "support/TempFolder.h"
#include "tools/driver/Script.h"
#include "ui/Scroller.h"

// Frames of a map with 430 levels that flies past, drawn without a graphics card. A frame has 16 ms.
namespace {

void Scroll(benchmark::State &state, bool draw)
{
	const TempFolder home;
	Application::Start({.window = false, .sound = false});
	UseManyLevels();
	const auto services = StartGame();
	std::istringstream script("until scene Menu\nwait 0.5\npress Play\nwait 1\n");
	Script().Play(script, "script");
	auto &scroller = *Object::FindInScene("map")->Get<Scroller>();
	const float first = scroller.scrollPos();
	double longest = 0.;
	float way = 0.f;
	for(auto _ : state) {
		// Moves on by .25 a frame and jumps back to the start once 8 or less is left. If first
		// were 108, way would reach 100 after 400 frames and then return to 0.
		way = way < first - 8.f ? way + .25f : 0.f;
		scroller.SetScroll(first - way);
		const auto start = std::chrono::steady_clock::now();
		Application::Frame(1. / 60., draw);
		if(draw)
			glFinish();
		// Kept beside the mean, which would hide a single slow frame.
		longest = std::max(
			longest, std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
	}
	state.counters["levels"] = services->dataManager.GetTotalLevelCount("Main");
	state.counters["longest_ms"] = longest;
	Application::Stop();
}

}

// With a fixed count the library makes no trial runs, each of which would start the application
// anew.
BENCHMARK_CAPTURE(Scroll, Logic, false)->Unit(benchmark::kMillisecond)->Iterations(1500);
BENCHMARK_CAPTURE(Scroll, Drawn, true)->Unit(benchmark::kMillisecond)->Iterations(600);
