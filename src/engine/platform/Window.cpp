/*
 * Opens a window with an OpenGL ES 3.0 context and turns SDL's events into calls to Input,
 * Application and Graphics. Open has to succeed before HandleEvents or Swap make sense, as they
 * need what it creates. HandleEvents passes what is in SDL's queue to Handle, which leaves window
 * and finger events to methods of their own. Mouse and touch positions both become shares of the
 * window first and then go through ToScreen, so Input gets the same pixels from either.
 */
#include "engine/platform/Window.h"

#include <SDL.h>
#include <algorithm>

#include "engine/base/Log.h"
#include "engine/platform/Application.h"
#include "engine/platform/Input.h"
#include "engine/render/Graphics.h"

namespace {

// Room for the desktop's panels and the window's own frame.
constexpr float SHARE_OF_DESKTOP = .92f;

// Shrinks but never enlarges, and keeps the shape: 1000 × 2000 on a usable 1920 × 1000 gets the
// scale .46 and becomes 460 × 920.
ivec2 FitToDesktop(ivec2 size)
{
	SDL_Rect desktop;
	if(SDL_GetDisplayUsableBounds(0, &desktop) != 0)
		return size;
	const float scale = std::min({1.f, desktop.w * SHARE_OF_DESKTOP / size.x, desktop.h * SHARE_OF_DESKTOP / size.y});
	return ivec2(vec2(size) * scale);
}

bool IsBack(const SDL_KeyboardEvent &key)
{
	return key.keysym.sym == SDLK_ESCAPE || key.keysym.sym == SDLK_AC_BACK;
}

void TypeText(const char *text)
{
	// The + 1 converts the closing zero too, on which the loop below stops. A failed conversion
	// gives null and types nothing.
	char32_t *characters =
		reinterpret_cast<char32_t *>(SDL_iconv_string("UTF-32LE", "UTF-8", text, SDL_strlen(text) + 1));
	for(const char32_t *character = characters; character && *character; ++character)
		Input::Type(*character);
	SDL_free(characters);
}

}

Window::~Window()
{
	// The context goes before the window it belongs to. Either can be null when Open failed
	// halfway.
	if(context)
		SDL_GL_DeleteContext(context);
	if(window)
		SDL_DestroyWindow(window);
	SDL_Quit();
}

bool Window::Open(const std::string &title, ivec2 size)
{
	// A finger on a touch screen is reported once, as a finger.
	SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
	SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
	if(SDL_Init(SDL_INIT_VIDEO) != 0) {
		Log::Error(std::string("Cannot reach the screen: ") + SDL_GetError());
		return false;
	}
	// Without a screen SDL draws into nothing, and nobody would see or end the game.
	const std::string_view driver = SDL_GetCurrentVideoDriver();
	// SDL_GetHint also looks at the environment variable, so a driver that was asked for by name
	// passes.
	if((driver == "offscreen" || driver == "dummy") && !SDL_GetHint(SDL_HINT_VIDEODRIVER)) {
		Log::Error("There is no screen. Start the game from a desktop, or set SDL_VIDEODRIVER=" + std::string(driver) +
				   " to play unseen.");
		return false;
	}
	// These have to be set before the window is made, because SDL chooses the window's format by
	// them.
	SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
	SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
	SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
	size = FitToDesktop(size);
	window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
		SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
	context = window ? SDL_GL_CreateContext(window) : nullptr;
	if(!context) {
		Log::Error(std::string("Cannot open a window: ") + SDL_GetError());
		return false;
	}
	SDL_SetWindowMinimumSize(window, 240, 320);
	SDL_GL_SetSwapInterval(1);
	// The window's units can be larger than pixels: on a desktop with scale 2, 400 × 800 units are
	// 800 × 1600 pixels. Graphics needs the pixels.
	SDL_GL_GetDrawableSize(window, &size.x, &size.y);
	Graphics::SetWindowSize(size);
	return true;
}

void Window::HandleEvents(bool wait)
{
	// Waiting sleeps until one event comes; the loop then empties the queue, so that the next
	// frame knows of everything.
	SDL_Event event;
	if(wait && SDL_WaitEvent(&event))
		Handle(event);
	while(SDL_PollEvent(&event))
		Handle(event);
}

void Window::Swap()
{
	SDL_GL_SwapWindow(window);
}

void Window::ShowError(const std::string &title, const std::string &text)
{
	SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), text.c_str(), nullptr);
}

void Window::Handle(const SDL_Event &event)
{
	switch(event.type) {
	case SDL_QUIT:
		return Application::Quit();
	case SDL_WINDOWEVENT:
		return HandleWindowEvent(event);
	case SDL_KEYDOWN:
		// SDL sends these keys as no text. Held down, they repeat like letters, while the back key
		// counts once until it is released.
		if(event.key.keysym.sym == SDLK_BACKSPACE)
			Input::Type('\b');
		else if(event.key.keysym.sym == SDLK_RETURN || event.key.keysym.sym == SDLK_KP_ENTER)
			Input::Type('\n');
		else if(IsBack(event.key) && !event.key.repeat)
			Input::HoldBack(true);
		return;
	case SDL_KEYUP:
		if(IsBack(event.key))
			Input::HoldBack(false);
		return;
	case SDL_TEXTINPUT:
		return TypeText(event.text.text);
	case SDL_MOUSEBUTTONDOWN:
		if(event.button.button != SDL_BUTTON_LEFT)
			return;
		// Keeps motion and release coming when the pointer leaves the window, so that a drag gets
		// its end.
		SDL_CaptureMouse(SDL_TRUE);
		return Input::FingerDown(ToScreen(ToShare(event.button.x, event.button.y)));
	case SDL_MOUSEBUTTONUP:
		if(event.button.button != SDL_BUTTON_LEFT)
			return;
		SDL_CaptureMouse(SDL_FALSE);
		return Input::FingerUp(ToScreen(ToShare(event.button.x, event.button.y)));
	case SDL_MOUSEMOTION: {
		const vec2 screen = ToScreen(ToShare(event.motion.x, event.motion.y));
		Input::FingerMove(screen);
		// From -1 to 1 across the picture: pixel 405 of 540 gives .5. Beside the picture the value
		// stays at the rim.
		return Input::Hover(glm::clamp(screen / vec2(Graphics::ScreenSize()) * 2.f - 1.f, -1.f, 1.f));
	}
	case SDL_FINGERDOWN:
	case SDL_FINGERMOTION:
	case SDL_FINGERUP:
		return HandleFinger(event);
	}
}

void Window::HandleWindowEvent(const SDL_Event &event)
{
	switch(event.window.event) {
	case SDL_WINDOWEVENT_SIZE_CHANGED: {
		ivec2 size;
		SDL_GL_GetDrawableSize(window, &size.x, &size.y);
		Graphics::SetWindowSize(size);
		[[fallthrough]];
	}
	case SDL_WINDOWEVENT_EXPOSED:
		// Desktops resize and uncover a game that rests, too. In a frame without time, everything finds its new place.
		if(Application::IsPaused()) {
			Application::Frame(0.);
			Swap();
		}
		return;
	case SDL_WINDOWEVENT_LEAVE:
		return Input::Hover(vec2(0.f));
	case SDL_WINDOWEVENT_HIDDEN:
	case SDL_WINDOWEVENT_MINIMIZED:
	case SDL_WINDOWEVENT_FOCUS_LOST:
		// Nobody may tell when it is lifted.
		finger.reset();
		return Application::SetPaused(true);
	case SDL_WINDOWEVENT_FOCUS_GAINED:
		return Application::SetPaused(false);
	}
}

void Window::HandleFinger(const SDL_Event &event)
{
	const SDL_TouchFingerEvent &touch = event.tfinger;
	if(event.type == SDL_FINGERDOWN && !finger)
		finger = touch.fingerId;
	else if(finger != touch.fingerId)
		return;
	const vec2 screen = ToScreen(vec2(touch.x, touch.y));
	if(event.type == SDL_FINGERDOWN)
		return Input::FingerDown(screen);
	if(event.type == SDL_FINGERMOTION)
		return Input::FingerMove(screen);
	finger.reset();
	Input::FingerUp(screen);
}

vec2 Window::ToScreen(vec2 share) const
{
	// Turns y around and takes off the border beside a centred picture. In a window of 1000 × 800
	// with a picture of 450 × 800, the share (.5, .25) is (500, 600) in the window and (225, 600)
	// in the picture.
	ivec2 size;
	SDL_GL_GetDrawableSize(window, &size.x, &size.y);
	return vec2(share.x, 1.f - share.y) * vec2(size) - vec2((size - Graphics::ScreenSize()) / 2);
}

vec2 Window::ToShare(int x, int y) const
{
	// SDL tells mouse positions in window units, so they are divided by that size and not by
	// pixels. The half aims at the middle of a unit.
	ivec2 size;
	SDL_GetWindowSize(window, &size.x, &size.y);
	return (vec2(x, y) + .5f) / vec2(size);
}
