#pragma once

#include <string>

#include "engine/base/Vectors.h"

// The program as a whole: its window and its frames.
class Application {
public:
	struct Settings {
		std::string title{};
		ivec2 size{640, 1136};
		bool window = true;
		bool sound = true;
	};

	// Lock the data folder, open the window (if wanted), sound and drawing. False when the game cannot run or runs
	// already; the reason is in the log and, with a window, in a message to the player.
	static bool Start(const Settings &settings);
	// Frames at 60 a second at most, until Quit.
	static void Run();
	// One frame that is delta seconds long. For the driver and tests.
	static void Frame(double delta, bool draw = true);
	// The scene as it is. Without a window, pictures are read and drawn only from the first time on.
	static void Draw();
	// End after this frame.
	static void Quit();
	static bool IsQuitting();
	static void Stop();

	// As if the window had been hidden or had lost the focus, or had come back.
	static void SetPaused(bool paused);
	static bool IsPaused();

	// Open an address in the player's browser, mail program or store: only http, https, mailto and market. False
	// otherwise, and when nothing opens it. Without a window it is only noted in the log.
	static bool OpenAddress(const std::string &address);
};
