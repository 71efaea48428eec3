/*
 * Brings the game to a given scene by a script and times drawn frames there. Each case differs
 * only in the commands added after the common way to the menu, and an empty string stays on the
 * home screen.
 */
#include <benchmark/benchmark.h>
#include <epoxy/gl.h>
#include <sstream>

#include "engine/base/Random.h"
#include "engine/platform/Application.h"
#include "engine/render/Graphics.h"
#include "start/StartGame.h"
#include "support/TempFolder.h"
#include "tools/driver/Script.h"

// Frames of each scene at 640 x 1136, drawn without a graphics card. LP_NUM_THREADS=1 keeps the processor time
// comparable.
namespace {

void Scene(benchmark::State &state, const char *commands)
{
	const TempFolder home;
	// Seeded before the application starts, so that each case begins from the same random state.
	Random::Seed(1);
	Application::Start({.window = false, .sound = false});
	const auto services = StartGame();
	Application::Frame(1. / 60.); // boards are painted only where something is drawn
	std::istringstream script("until scene Menu\nskip-tutorials\nwait 1\n" + std::string(commands));
	Script().Play(script, "script");
	for(int i = 0; i < 5; ++i)
		Application::Frame(1. / 60.);
	// Finishes the drawing still queued, which would otherwise be charged to the first timed
	// frame.
	glFinish();
	for(auto _ : state) {
		Application::Frame(1. / 60.);
		glFinish();
	}
	state.counters["calls"] = Graphics::DrawCalls();
	Application::Stop();
}

constexpr const char *LEVEL = "scene Game level_set_name=Main level_mode=0 level=3\nuntil playing\n";
const std::string PAUSED = std::string(LEVEL) + "back\nuntil popup Pause\nwait 1\n";

// Counts the processor time of all threads, so drawing done by worker threads is included.
void InFrames(benchmark::internal::Benchmark *scene)
{
	scene->Unit(benchmark::kMillisecond)->Iterations(300)->MeasureProcessCPUTime();
}

}

BENCHMARK_CAPTURE(Scene, Home, "")->Apply(InFrames);
BENCHMARK_CAPTURE(Scene, Map, "press Play\nwait 2\n")->Apply(InFrames);
BENCHMARK_CAPTURE(Scene, Level, LEVEL)->Apply(InFrames);
BENCHMARK_CAPTURE(Scene, Popup, PAUSED.c_str())->Apply(InFrames);
BENCHMARK_CAPTURE(Scene, NinjaPlus, "scene MapNP\nwait 2\n")->Apply(InFrames);
