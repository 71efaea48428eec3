/*
 * Times how long a popup takes to be made and shown, with the game's data and components but no
 * running application. Open gets the popup from the function it is handed, so a new case needs
 * only another such function.
 */
#include <benchmark/benchmark.h>

#include "board/Components.h"
#include "core/MainTimer.h"
#include "data/DataManager.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Files.h"
#include "engine/physics/Physics.h"
#include "engine/render/Elements.h"
#include "engine/scene/World.h"
#include "level/Level.h"
#include "shape/Components.h"
#include "stagecraft/Components.h"
#include "support/TempFolder.h"
#include "ui/Components.h"
#include "ui/PopupController.h"
#include "ui/popups/PopupManager.h"

namespace {

// Components are registered before the first object is created. The timer is declared before the
// data that is built on it, and so outlives it.
struct Game {
	Game()
	{
		Files::SetResourceFolder(BUILD_DIR "/resources");
		RegisterRendering();
		RegisterPhysics();
		RegisterAudio();
		RegisterStagecraftComponents();
		RegisterShapeComponents();
		RegisterBoardComponents();
		RegisterUiComponents();
		data = std::make_unique<DataManager>(timer);
		Object::Create("popups").Add<PopupController>();
	}
	// Runs before the members are destroyed, so the objects go while the data is still there.
	~Game() { World::Clear(); }

	const TempFolder home;
	MainTimer timer;
	std::unique_ptr<DataManager> data;
};

// What a popup's first frame costs: it is made and filled while the player waits for it. A frame has 16 ms.
void Open(benchmark::State &state, Popup *(*create)())
{
	// Built once and shared by both cases, until the program ends.
	static Game game;
	for(auto _ : state) {
		Popup *popup = create();
		popup->Show(true, true);
		// Removing the popup and the step after it stay off the clock.
		state.PauseTiming();
		popup->Destroy();
		World::Step();
		state.ResumeTiming();
	}
}

Popup *TextAlone()
{
	return PopupManager::CreateError();
}

// With a miniature of every board.
Popup *LevelStart()
{
	static int level = 0;
	// Goes through levels 1 to the total and starts over: with 430, level 429 is followed by 430
	// and then 1. The total must not be zero.
	level = level % DataManager::Instance()->GetTotalLevelCount(Level::mainLevelSetName) + 1;
	return PopupManager::CreateLevelStartPopup(Level::mainLevelSetName, LevelMode::Casual, level, true);
}

}

BENCHMARK_CAPTURE(Open, TextAlone, TextAlone)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Open, LevelStart, LevelStart)->Unit(benchmark::kMillisecond);
