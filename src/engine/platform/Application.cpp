#include "engine/platform/Application.h"

#include <SDL_misc.h>
#include <algorithm>
#include <chrono>
#include <malloc.h>
#include <memory>
#include <optional>
#include <thread>

#include "engine/audio/Audio.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Clock.h"
#include "engine/base/FileWriter.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Preferences.h"
#include "engine/physics/Physics.h"
#include "engine/platform/Input.h"
#include "engine/platform/Window.h"
#include "engine/render/Elements.h"
#include "engine/render/Graphics.h"
#include "engine/scene/World.h"

namespace {

using SteadyClock = std::chrono::steady_clock;
using Seconds = std::chrono::duration<double>;

constexpr Seconds SHORTEST_FRAME(1. / 60.);

// Never destroyed by itself: when the desktop ends first, the program leaves from within, and closing the window would
// wait for an answer for ever.
std::unique_ptr<Window> &window = *new std::unique_ptr<Window>;
Subscription physics;
bool quitting = false;
bool paused = false;

// Pictures and sounds pass through buffers of many megabytes. From this size on they go back to the system at once;
// otherwise each thread that reads some keeps its own for ever.
constexpr int LARGE_BUFFER = 1 << 20;

// Keeps frames at 60 a second at most, also on screens that show more.
class FramePace {
public:
	// Wait until the next frame is due. The seconds since the last one.
	double Next()
	{
		std::this_thread::sleep_until(due);
		const SteadyClock::time_point now = SteadyClock::now();
		due = std::max(due + std::chrono::duration_cast<SteadyClock::duration>(SHORTEST_FRAME), now);
		return Seconds(now - std::exchange(last, now)).count();
	}
	// Time spent in a pause is no frame.
	void Restart() { last = due = SteadyClock::now(); }

private:
	SteadyClock::time_point last = SteadyClock::now(), due = last;
};

bool Refuse(const Application::Settings &settings, const std::string &reason)
{
	Log::Error(reason);
	if(settings.window)
		Window::ShowError(settings.title, reason);
	return false;
}

}

bool Application::Start(const Settings &settings)
{
	quitting = paused = false;
	mallopt(M_MMAP_THRESHOLD, LARGE_BUFFER);
	const Files::FolderLock lock = Files::LockDataFolder();
	if(lock == Files::FolderLock::Taken)
		return Refuse(settings, settings.title + " is already running.");
	if(lock == Files::FolderLock::NotWritable)
		return Refuse(settings, "Your progress cannot be saved in " + Files::DataFolder().string() + ".");
	if(settings.window) {
		window = std::make_unique<Window>();
		if(!window->Open(settings.title, settings.size) || !Graphics::StartInWindow())
			return Refuse(settings, settings.title + " needs a screen with OpenGL ES 3.");
	} else {
		Graphics::SetScreenSize(settings.size);
	}
	if(settings.sound)
		Audio::Start();
	RegisterRendering();
	RegisterPhysics();
	RegisterAudio();
	physics = World::PhysicsStep.Subscribe(&Physics::Step);
	return true;
}

void Application::Run()
{
	FramePace pace;
	while(!quitting) {
		window->HandleEvents(paused);
		if(paused) {
			pace.Restart();
			continue;
		}
		Frame(pace.Next());
		window->Swap();
	}
}

void Application::Frame(double delta, bool draw)
{
	Graphics::SetWatched(draw);
	Clock::Advance(delta);
	Input::Update();
	FileWriter::Update();
	World::Step();
	Audio::Update();
	if(draw)
		Draw();
	else
		Graphics::UpdateVisibility();
}

void Application::Draw()
{
	if(!window && !Graphics::IsRunning())
		Graphics::StartWithoutWindow();
	Graphics::DrawFrame();
}

void Application::Quit()
{
	quitting = true;
}

bool Application::IsQuitting()
{
	return quitting;
}

void Application::Stop()
{
	World::Quit();
	Preferences::Save();
	FileWriter::Finish();
	FileWriter::Update();
	World::Clear();
	physics.End();
	Audio::Stop();
	Graphics::Stop();
	window.reset();
}

void Application::SetPaused(bool value)
{
	if(paused == value)
		return;
	paused = value;
	World::SetPaused(paused);
	Audio::SetPaused(paused);
	if(paused) {
		Preferences::Save();
		FileWriter::Finish();
	}
}

bool Application::IsPaused()
{
	return paused;
}

bool Application::OpenAddress(const std::string &address)
{
	const auto startsWith = [&](std::string_view scheme) { return address.starts_with(scheme); };
	const bool isPlain = std::ranges::all_of(address, [](unsigned char c) { return c > ' ' && c != 0x7f; });
	if(!isPlain ||
		!(startsWith("https://") || startsWith("http://") || startsWith("mailto:") || startsWith("market:"))) {
		Log::Warning("Not an address for a browser: " + address);
		return false;
	}
	if(!window) {
		Log::Info("Would open " + address);
		return true;
	}
	// This starts the desktop's own opener, with the address as its only argument.
	return SDL_OpenURL(address.c_str()) == 0;
}
