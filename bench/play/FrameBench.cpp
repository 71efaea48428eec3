/*
 * Times frames of a crowded level, and the one frame in which a slash cuts the board. BusyLevel
 * owns the running application; Open must come before its other methods, because it finds the
 * controller they use. The plain cases open the level once and repeat Frame, while the cutting
 * case opens it again for every round.
 */
#include <benchmark/benchmark.h>
#include <epoxy/gl.h>
#include <sstream>

#include "board/Star.h"
#include "engine/platform/Application.h"
#include "engine/platform/Input.h"
#include "play/GameController.h"
#include "start/StartGame.h"
#include "support/TempFolder.h"
#include "tools/driver/Script.h"

// Frames of a level at 640 x 1136, drawn without a graphics card. A frame has 16 ms.
namespace {

constexpr double FRAME = 1. / 60.;

// A running level with ten stars, a finger that never rests, and 300 splinters in the air.
class BusyLevel {
public:
	BusyLevel()
	{
		Application::Start({.window = false, .sound = false});
		services = StartGame();
	}
	~BusyLevel() { Application::Stop(); }

	// Can be called again on a running game: it lifts the finger left down by the round before,
	// loads the scene anew and looks up the new controller.
	void Open()
	{
		Input::FingerUp(vec2(0.f));
		std::istringstream script(
			"skip-tutorials\nscene Game level_set_name=Main level_mode=0 level=3\nwait 0.1\nuntil playing\n");
		Script().Play(script, "script");
		controller = Object::FindInScene("controller")->Get<GameController>();
		// Tops the stars up to ten, and needs one to take the position from. With three there
		// already, seven are added, with 108 up to 324.
		for(int i = int(controller->stars().size()); i < 10; ++i)
			controller->AddStar(
				StarType::Standard, controller->stars()[0]->position(), 36.f * float(i), {}, false, 1.f);
		Input::FingerDown(PixelOf(vec2(-3.f, 3.f)));
		for(int i = 0; i < 5; ++i) // the first frame paints the board
			Frame(true);
	}
	void Frame(bool draw)
	{
		auto &splinters = Object::FindInScene("slashParticles")->Get<ParticleEmitter>()->Particles();
		// Adds only as many as have gone since the last frame; those still flying keep their
		// state.
		splinters.resize(300, {.position = vec3(0.f, 1.f, -1.f), .velocity = vec3(1.f, 9.f, 0.f), .lifetime = 3.f});
		// About 21 frames make a full turn of the flat ellipse that the finger follows.
		angle += .3f;
		Input::FingerMove(PixelOf(vec2(3.f * std::cos(angle), 3.6f + .2f * std::sin(angle))));
		Application::Frame(FRAME, draw);
		if(draw)
			glFinish();
	}
	// Cross the board within this frame.
	void CutFrame()
	{
		Input::FingerMove(PixelOf(vec2(-3.1f, 2.f)));
		Application::Frame(FRAME, false);
		// Ends only because each removal shortens the list.
		while(!controller->stars().empty())
			controller->RemoveObject(*controller->stars()[0]);
		// No frame follows here. The move waits for the next one, which CutBoard runs with the
		// clock on.
		Input::FingerMove(PixelOf(vec2(3.1f, .1f)));
	}

	Ref<GameController> controller;

private:
	vec2 PixelOf(vec2 place) const
	{
		return GameController::cameraPerspective()->WorldToScreen(vec3(place, controller->boundaryShape().FrontZ()));
	}

	// The destructor's body stops the application first; then the services go, and this folder
	// after them.
	const TempFolder home;
	std::unique_ptr<Services> services;
	float angle = 0.f;
};

void Frame(benchmark::State &state, bool draw)
{
	BusyLevel level;
	level.Open();
	for(auto _ : state)
		level.Frame(draw);
}

void CutBoard(benchmark::State &state)
{
	BusyLevel level;
	for(auto _ : state) {
		state.PauseTiming();
		level.Open();
		level.CutFrame();
		state.ResumeTiming();
		Application::Frame(FRAME, true);
		glFinish();
		// An untouched board would mean that a plain frame was timed, so the run fails instead.
		if(level.controller->shapePercent() == 1.f)
			return state.SkipWithError("nothing was cut");
	}
}

}

BENCHMARK_CAPTURE(Frame, Logic, false)->Unit(benchmark::kMillisecond)->Iterations(300);
BENCHMARK_CAPTURE(Frame, Drawn, true)->Unit(benchmark::kMillisecond)->Iterations(300);
BENCHMARK(CutBoard)->Unit(benchmark::kMillisecond)->Iterations(20);
