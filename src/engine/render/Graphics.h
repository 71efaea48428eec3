#pragma once

#include <string>
#include <vector>

#include "engine/base/Vectors.h"

class Material;
class Texture;

// The drawing side of the program: it draws what the cameras of the world see, to the window or to memory.
class Graphics {
public:
	// Draws to the window's current OpenGL ES 3 context, or makes a context of its own without a window. False, with
	// the reason in the log, when there is none to be had.
	static bool StartInWindow();
	static bool StartWithoutWindow();
	static bool IsRunning();
	static void Stop();

	// The size of the picture in pixels. Cameras take their shape from it, with or without a window.
	static ivec2 ScreenSize();
	static void SetScreenSize(ivec2 size);
	// The same for a window of that size. The picture keeps a phone's shape, from 3:4 to 9:20, in the window's middle.
	static void SetWindowSize(ivec2 size);

	static void SetShadows(bool on);

	// Something nearly dark lies between the overlay and all below it. That is then drawn only a few times a second.
	static void SetInShade(bool value);

	// Whether somebody sees this frame. Otherwise nothing needs to be spread over many frames to keep them short, and
	// scripts run alike each time.
	static bool IsWatched();
	static void SetWatched(bool watched);
	// Whether a watched frame can still take some work that could also wait for the next one.
	static bool HasTime();
	// Draw something of that material where nobody sees it, so that its first appearance takes no time: its shadow,
	// then a surface, then one with a picture and text on it. Each step is enough for one frame.
	static constexpr int TRY_OUT_STEPS = 3;
	static void TryOut(const Material &material, int step, const Texture *picture);

	// Draw all that live cameras see. Renderers learn whether they are in view, even when nothing can be drawn.
	static void DrawFrame();
	// The second half of that alone, for frames that nobody looks at.
	static void UpdateVisibility();
	// The last frame drawn, as a PNG file. False when it could not be written.
	static bool SavePicture(const std::string &file);
	// The drawing calls of the last frame.
	static int DrawCalls();
};
