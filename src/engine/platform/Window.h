#pragma once

#include <optional>
#include <string>

#include "engine/base/Vectors.h"

struct SDL_Window;
union SDL_Event;

// The window that stands in for a phone's screen: upright, resizable, and with an OpenGL ES context of its own.
class Window {
public:
	~Window();

	// Open it, as large as wanted or as the desktop allows. False, with the reason in the log, when there is none.
	bool Open(const std::string &title, ivec2 size);
	// Hand what the player did to Input, and what became of the window to Application. Waits for news if told to.
	void HandleEvents(bool wait);
	// Show what has been drawn.
	void Swap();

	// Tell the player what went wrong, in a window of its own.
	static void ShowError(const std::string &title, const std::string &text);

private:
	void Handle(const SDL_Event &event);
	void HandleWindowEvent(const SDL_Event &event);
	void HandleFinger(const SDL_Event &event);
	// From shares of the window, counted from the upper left, to pixels of the picture from its lower left.
	vec2 ToScreen(vec2 share) const;
	vec2 ToShare(int x, int y) const;

	SDL_Window *window = nullptr;
	void *context = nullptr;
	std::optional<int64_t> finger; // the first finger on a touch screen
};
