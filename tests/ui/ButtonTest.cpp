/*
 * Drives the buttons with simulated fingers and checks what they report, how they change state and
 * how they scale. The fixture registers the components and sets up a camera and a screen object,
 * under which AddButton puts the buttons. Down, Move and Up turn places in the world into pixels,
 * hand them to Input and run a frame. Messages from the buttons reach Screen, which notes them in
 * the story that the tests take and compare.
 */
#include "engine/base/Files.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/render/Elements.h"
#include "engine/scene/SceneTest.h"
#include "stagecraft/Components.h"
#include "ui/CircleButton.h"
#include "ui/Components.h"
#include "ui/SpriteButton.h"
#include "ui/StandardButton.h"

namespace {

// Hears of the buttons below it.
class Screen : public Component {
public:
	static void Describe(Description<Screen> &d)
	{
		// Buttons send their messages by method name, so the handlers have to be registered under
		// these names.
		d.Method("On_ButtonDown", &Screen::On_ButtonDown);
		d.Method("On_ButtonUp", &Screen::On_ButtonUp);
	}
	void On_ButtonDown(Button *button) { story.push_back(button->buttonName() + " down"); }
	void On_ButtonUp(Button *button)
	{
		// Noted before the hook runs, because the hook may destroy the button.
		story.push_back(button->buttonName() + " up");
		if(onUp)
			onUp(*button);
	}
	std::function<void(Button &)> onUp;
};

class ButtonTest : public SceneTest {
protected:
	ButtonTest()
	{
		RegisterRendering();
		RegisterPhysics();
		RegisterStagecraftComponents();
		RegisterUiComponents();
		RegisterComponent<Screen>("Screen");
		Files::SetResourceFolder(BUILD_DIR "/resources");
		Template::SetFolder(SOURCE_DIR "/resources/templates");
		camera.Add<Camera>();
		camera.SetPosition({0.f, 0.f, -10.f});
	}

	template<class T>
	T &AddButton(const char *name, vec2 place)
	{
		// As a child of the screen's object, the button has Screen above it to hear its messages.
		Object &object = Object::Create(name, &screen.Owner());
		object.SetPosition(vec3(place, 0.f));
		return object.Add<T>();
	}
	vec2 Pixel(vec2 place) const { return camera.Get<Camera>()->WorldToScreen(vec3(place, 0.f)); }
	static void Frame()
	{
		Input::Update();
		Frames(1);
	}
	void Down(vec2 place)
	{
		Input::FingerDown(Pixel(place));
		Frame();
	}
	void Move(vec2 place)
	{
		Input::FingerMove(Pixel(place));
		Frame();
	}
	// Lifts the finger at the place in last, not where it was last moved. Tap sets last by itself;
	// a test that uses Down or Move sets it when the place matters.
	void Up()
	{
		Input::FingerUp(Pixel(last));
		Frame();
	}
	void Tap(vec2 place)
	{
		Down(place);
		last = place;
		Up();
	}

	Object &camera = Object::Create("camera");
	Screen &screen = Object::Create("screen").Add<Screen>();
	vec2 last{0.f};
};

}

TEST_F(ButtonTest, TellsOfPressAndRelease)
{
	StandardButton &play = AddButton<StandardButton>("Play", {1.f, 2.f});
	Down({1.f, 2.f});
	EXPECT_EQ(play.buttonState(), ButtonState::Down);
	Frames(8);
	EXPECT_NEAR(play.Owner().Scale().x, .9f, 1e-5f);
	EXPECT_THAT(TakeStory(), ElementsAre("Play down"));
	last = {1.f, 2.f};
	Input::FingerUp(Pixel(last));
	// Input alone, without a frame: the release is told at once, and the state Up can be seen
	// before later frames turn it into None.
	Input::Update();
	EXPECT_EQ(play.buttonState(), ButtonState::Up);
	EXPECT_THAT(TakeStory(), ElementsAre("Play up"));
	Frames(30);
	EXPECT_EQ(play.buttonState(), ButtonState::None);
	EXPECT_EQ(play.Owner().Scale().x, 1.f);
}

TEST_F(ButtonTest, TellsThoseWhoShallKnow)
{
	StandardButton &play = AddButton<StandardButton>("Play", {0.f, 0.f});
	play.receiverObject = screen.Owner();
	// This second Screen sits two levels below the receiver, so it hears nothing until messages
	// are broadcast downwards. From then on each message is noted twice, while the subscriber
	// still hears of a release once.
	Object::Create("part", &Object::Create("group", &screen.Owner())).Add<Screen>();
	const auto any =
		Button::On_ButtonUp.Subscribe([](Button *button) { story.push_back("any " + button->buttonName()); });
	Tap({0.f, 0.f});
	EXPECT_THAT(TakeStory(), ElementsAre("Play down", "any Play", "Play up"));
	play.messageMode = Broadcast::BroadcastMessage;
	Tap({0.f, 0.f});
	EXPECT_THAT(TakeStory(), ElementsAre("Play down", "Play down", "any Play", "Play up", "Play up"));
	play.interaction = InteractionType::Include;
	Tap({0.f, 0.f});
	EXPECT_THAT(TakeStory(), ElementsAre());
}

TEST_F(ButtonTest, SlidingOffCancels)
{
	AddButton<StandardButton>("Play", {0.f, 0.f});
	Down({0.f, 0.f});
	Move({0.f, 3.f});
	// Coming back does not revive the press. The finger is even lifted on the button, as last is
	// still {0, 0}, and yet no release is told.
	Move({0.f, 0.f});
	Up();
	EXPECT_THAT(TakeStory(), ElementsAre("Play down"));
}

TEST_F(ButtonTest, AFingerSlidesOntoASprite)
{
	SpriteButton &lamp = AddButton<SpriteButton>("Lamp", {0.f, 0.f});
	// One unit square, so a finger at {0, 0} is on the lamp and one at {0, 3} is well off it.
	lamp.Owner().Get<Collider>()->size = {1.f, 1.f, .01f};
	lamp.Owner().Get<Collider>()->Rebuild();
	std::vector<std::string> heard;
	const auto note = [&heard](const char *what) { return [&heard, what](SpriteButton *) { heard.push_back(what); }; };
	const Subscription down = SpriteButton::On_ButtonDown.Subscribe(lamp.Life(), note("down"));
	const Subscription up = SpriteButton::On_ButtonUp.Subscribe(lamp.Life(), note("up"));
	// As long as swiping in is off, a finger that went down elsewhere goes unheard, even if it
	// comes to the lamp.
	Down({0.f, 3.f});
	Move({0.f, 0.f});
	Up();
	EXPECT_THAT(heard, IsEmpty());
	lamp.isSwipeIn = lamp.isSwipeOut = true;
	Down({0.f, 3.f});
	Move({0.f, 0.f});
	last = {0.f, 0.f};
	Up();
	// It tells in each frame that a finger rests on it.
	EXPECT_THAT(heard, ElementsAre("down", "down", "up"));
	heard.clear();
	// A finger that slides off and is lifted elsewhere brings neither another "down" nor an "up".
	Down({0.f, 0.f});
	Move({0.f, 3.f});
	last = {0.f, 3.f};
	Up();
	EXPECT_THAT(heard, ElementsAre("down"));
}

// The button shrinks while it is pressed; a finger on its edge must not fall off.
TEST_F(ButtonTest, ThePressedEdgeStaysUnderTheFinger)
{
	AddButton<StandardButton>("Play", {0.f, 0.f});
	// Once the button has shrunk to .9, this place matches about 1.26 on the button at full size
	// (1.13 / .9).
	const vec2 edge(1.13f, .3f);
	Down(edge);
	// Lets the shrinking finish before the finger is reported again at the same place.
	Frames(10);
	Move(edge);
	last = edge;
	Up();
	EXPECT_THAT(TakeStory(), ElementsAre("Play down", "Play up"));
}

TEST_F(ButtonTest, BlockedButtonsStaySilent)
{
	StandardButton &play = AddButton<StandardButton>("Play", {0.f, 0.f});
	play.SetActive(false);
	Tap({0.f, 0.f});
	play.SetActive(true);
	play.isDisabled = true;
	Tap({0.f, 0.f});
	EXPECT_THAT(TakeStory(), IsEmpty());

	// Blocked in the middle of a press: disabling lets it end, switching off cancels it.
	play.isDisabled = false;
	Down({0.f, 0.f});
	play.isDisabled = true;
	Up();
	EXPECT_THAT(TakeStory(), ElementsAre("Play down", "Play up"));
	play.isDisabled = false;
	Down({0.f, 0.f});
	play.SetActive(false);
	// Active again before the finger is lifted, so the missing "up" shows that the press itself
	// was dropped, not just blocked at that moment.
	play.SetActive(true);
	Up();
	EXPECT_THAT(TakeStory(), ElementsAre("Play down"));
}

TEST_F(ButtonTest, MayBeDestroyedByItsOwnPress)
{
	AddButton<StandardButton>("Close", {0.f, 0.f});
	// Destroys the screen with the button in it while the button is still telling of its release.
	// The second tap then has nothing to hit and must leave the story as it is.
	screen.onUp = [](Button &button) { button.Owner().Parent()->Destroy(); };
	Tap({0.f, 0.f});
	Tap({0.f, 0.f});
	EXPECT_THAT(TakeStory(), ElementsAre("Close down", "Close up"));
}

TEST_F(ButtonTest, OnlyPressesChangeSwitches)
{
	CircleButton &sound = AddButton<CircleButton>("Sound", {0.f, 0.f});
	sound.SetType(CircleButtonType::Switch);
	Tap({0.f, 0.f});
	EXPECT_FALSE(sound.isOn());
	Down({0.f, 0.f});
	// Ends the second press from code. It does not count as a tap, so the switch stays off, where
	// the first tap put it.
	sound.Release();
	Up();
	EXPECT_FALSE(sound.isOn());
	sound.SetType(CircleButtonType::Changer);
	EXPECT_TRUE(sound.isOn());
}

TEST_F(ButtonTest, ColoursForceSizes)
{
	StandardButton &button = AddButton<StandardButton>("Play", {0.f, 0.f});
	button.SetButtonSize(ButtonSize::Big);
	button.SetButtonType(ButtonType::Blue);
	EXPECT_EQ(button.buttonSize(), ButtonSize::Normal);
	button.SetButtonType(ButtonType::Purple);
	EXPECT_EQ(button.buttonSize(), ButtonSize::Small);
	// Small is kept here: going back to Blue restores neither Normal nor the Big that was asked
	// for first.
	button.SetButtonType(ButtonType::Blue);
	EXPECT_EQ(button.buttonSize(), ButtonSize::Small);
}
