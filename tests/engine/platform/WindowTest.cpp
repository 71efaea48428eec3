/*
 * Feeds made-up SDL events to a real window and checks what the engine makes of them: touches,
 * typed characters, the back key and the paused state. Each helper fills a blank event and hands
 * it to Send, which queues it, lets the window handle it and then updates Input, so a test can
 * check the result right after. Two subscriptions collect the places of touches in began and
 * ended.
 */
#include "engine/platform/Window.h"

#include <SDL.h>
#include <gmock/gmock.h>

#include "engine/platform/Application.h"
#include "engine/platform/Input.h"
#include "engine/render/Graphics.h"
#include "support/TempFolder.h"

namespace {

using testing::ElementsAre;

SDL_Event Blank(Uint32 type)
{
	// The event is a union, so it is zeroed as a whole: fields that a test does not set then read
	// as 0.
	SDL_Event event;
	SDL_zero(event);
	event.type = type;
	return event;
}

// A window that nobody sees. It is wide, so the picture stands in its middle between black bars.
class WindowTest : public testing::Test {
protected:
	void SetUp() override
	{
		// SDL reads this variable when its video starts, so it must be set before the window
		// opens.
		setenv("SDL_VIDEODRIVER", "offscreen", true);
		ASSERT_TRUE(window.Open("", {800, 400}));
		// A picture 300 wide in a window of 800 leaves bars of 250 on either side; the places in
		// the tests count on that.
		ASSERT_EQ(Graphics::ScreenSize(), ivec2(300, 400));
	}

	// What the desktop reports.
	void Send(SDL_Event event)
	{
		SDL_PushEvent(&event);
		window.HandleEvents(false);
		Input::Update();
	}
	void SendMouse(Uint32 type, ivec2 place, Uint8 button = SDL_BUTTON_LEFT)
	{
		SDL_Event event = Blank(type);
		event.button.button = button;
		event.button.x = place.x;
		event.button.y = place.y;
		Send(event);
	}
	// SDL tells the place of a finger as a share of the window, from 0 to 1, and not in pixels.
	void SendFinger(Uint32 type, SDL_FingerID id, vec2 share)
	{
		SDL_Event event = Blank(type);
		event.tfinger.fingerId = id;
		event.tfinger.x = share.x;
		event.tfinger.y = share.y;
		Send(event);
	}
	void SendKey(Uint32 type, SDL_Keycode key)
	{
		SDL_Event event = Blank(type);
		event.key.keysym.sym = key;
		Send(event);
	}
	void SendFocus(Uint8 change)
	{
		SDL_Event event = Blank(SDL_WINDOWEVENT);
		event.window.event = change;
		Send(event);
	}

	const TempFolder folder;
	Window window;
	// Where touches began and ended, in whole pixels from the picture's lower left.
	std::vector<ivec2> began, ended;
	// The subscriptions stand after the vectors they fill, so they end before the vectors are
	// destroyed.
	const Subscription starts =
		Input::TouchStarted.Subscribe([this](const Touch &touch) { began.emplace_back(touch.position); });
	const Subscription ends =
		Input::TouchEnded.Subscribe([this](const Touch &touch) { ended.emplace_back(touch.position); });
};

TEST_F(WindowTest, MouseAndFingerTouchWhatLiesUnderThem)
{
	// The right button begins no touch. The left one at x 260 is 260 - 250 = 10 pixels into the
	// picture, and y 99 from the top is 399 - 99 = 300 from below.
	SendMouse(SDL_MOUSEBUTTONDOWN, {400, 200}, SDL_BUTTON_RIGHT);
	SendMouse(SDL_MOUSEBUTTONDOWN, {260, 99});
	SendMouse(SDL_MOUSEBUTTONUP, {540, 399});
	EXPECT_THAT(began, ElementsAre(ivec2(10, 300)));
	EXPECT_THAT(ended, ElementsAre(ivec2(290, 0)));

	SendFinger(SDL_FINGERDOWN, 1, {.5f, .25f});
	// A second finger is ignored while the first is down, so lifting it adds nothing to ended.
	SendFinger(SDL_FINGERDOWN, 2, {.4f, .5f});
	SendFinger(SDL_FINGERUP, 2, {.4f, .5f});
	EXPECT_EQ(ended.size(), 1);
	// Nobody tells a game in the background that the first one was lifted.
	SendFocus(SDL_WINDOWEVENT_FOCUS_LOST);
	EXPECT_TRUE(Application::IsPaused());
	SendFocus(SDL_WINDOWEVENT_FOCUS_GAINED);
	EXPECT_FALSE(Application::IsPaused());
	// This touch begins only if losing the focus made the game forget finger 1. Its x is .6 * 800
	// - 250 = 230.
	SendFinger(SDL_FINGERDOWN, 3, {.6f, .5f});
	SendFinger(SDL_FINGERUP, 3, {.6f, .5f});
	Input::Update();
	EXPECT_THAT(began, ElementsAre(ivec2(10, 300), ivec2(150, 300), ivec2(230, 200)));
	EXPECT_EQ(ended.back(), ivec2(230, 200));
}

TEST_F(WindowTest, KeysTypeAndLeadBack)
{
	std::u32string typed;
	const Subscription typing = Input::Typed.Subscribe([&](char32_t character) { typed += character; });
	SDL_Event text = Blank(SDL_TEXTINPUT);
	SDL_strlcpy(text.text.text, "aß", sizeof text.text.text);
	Send(text);
	SendKey(SDL_KEYDOWN, SDLK_BACKSPACE);
	SendKey(SDL_KEYDOWN, SDLK_KP_ENTER);
	// The text arrives as whole characters, not as its UTF-8 bytes, and the two keys arrive as
	// control characters in the same stream.
	EXPECT_TRUE(typed == U"aß\b\n");
	EXPECT_FALSE(Input::IsBackHeld());
	SendKey(SDL_KEYDOWN, SDLK_ESCAPE);
	EXPECT_TRUE(Input::IsBackHeld());
	SendKey(SDL_KEYUP, SDLK_ESCAPE);
	EXPECT_FALSE(Input::IsBackHeld());
}

}
