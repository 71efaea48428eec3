/*
 * Moves a simulated finger over a list behind a clipped window and checks how it scrolls, which
 * rows count as visible and which buttons can be pressed. The fixture builds the list from a small
 * template, and Swipe, Frame and Rest advance input and time together. Rows and scroll events
 * write to the story. A last test, apart from the fixture, checks the file names of cached
 * avatars.
 */
#include "ui/Scroller.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/render/Elements.h"
#include "engine/scene/SceneTest.h"
#include "stagecraft/Components.h"
#include "ui/Button.h"
#include "ui/Components.h"
#include "ui/PlayerAvatar.h"

namespace {

class Row : public ScrollerItem {
	void OnVisible() override { story.push_back(Owner().Name() + " comes"); }
	void OnInvisible() override { story.push_back(Owner().Name() + " goes"); }
};

// A window of 4 × 4 units over a list that is 10 long.
class ScrollerTest : public SceneTest {
protected:
	ScrollerTest()
	{
		RegisterRendering();
		RegisterPhysics();
		RegisterStagecraftComponents();
		RegisterUiComponents();
		UseTemplates(R"(
			<template name="List" component="Scroller" contentSize="10" layer="31">
				<component type="ClipBox" size="4,4"/>
				<node id="content"/>
			</template>)");
		Camera::Overlay();
		list = Template::Instantiate("List")->Get<Scroller>();
	}

	static void Frame()
	{
		// Input comes first, so that the frame which follows already sees the finger.
		Input::Update();
		Frames(1, 1. / 60.);
	}
	static vec2 Pixel(float y) { return Camera::Overlay().WorldToScreen(vec3(0.f, y, 0.f)); }
	// Move the finger in even steps, one a frame.
	static void Swipe(float from, float to, int frames)
	{
		Input::FingerDown(Pixel(from));
		Frame();
		// From -1 to 1 in 8 frames makes .25 units a frame. The speed at the end decides how far
		// the list glides on.
		for(int i = 1; i <= frames; ++i) {
			Input::FingerMove(Pixel(from + (to - from) * float(i) / float(frames)));
			Frame();
		}
		Input::FingerUp(Pixel(to));
		Frame();
	}
	void Rest()
	{
		// Ten seconds at most, so a list that never settles fails the test instead of hanging it.
		for(int i = 0; i < 600 && list->isScrolling(); ++i)
			Frame();
		EXPECT_FALSE(list->isScrolling());
	}

	Ref<Scroller> list;
};

}

TEST_F(ScrollerTest, GlidesOnAndStaysWithinItsEnds)
{
	const auto start = Scroller::OnScrollStart.Subscribe([](Scroller *) { story.push_back("moves"); });
	const auto stop = Scroller::OnScrollStop.Subscribe([](Scroller *) { story.push_back("rests"); });
	// The position is the place in the list that lies in the middle of the window. Half a window
	// is 2, so it runs from 2 to 10 - 2 = 8.
	EXPECT_EQ(list->scrollPos(), 2.f);
	Swipe(-1.f, 1.f, 8);
	EXPECT_NEAR(list->scrollPos(), 4.f, .3f);
	EXPECT_THAT(TakeStory(), ElementsAre("moves"));
	Rest();
	EXPECT_THAT(TakeStory(), ElementsAre("rests"));
	EXPECT_GT(list->scrollPos(), 4.2f);
	EXPECT_LT(list->scrollPos(), 8.f);

	for(int i = 0; i < 4; ++i)
		Swipe(-1.8f, 1.8f, 4);
	EXPECT_GT(list->scrollPos(), 8.f) << "it gives a little";
	Rest();
	EXPECT_EQ(list->scrollPos(), 8.f);

	list->SetContentSize(6.f);
	// The list is 6 long now, and its end is at 6 - 2 = 4. The old position is pulled back at
	// once.
	EXPECT_EQ(list->scrollPos(), 4.f);
}

TEST_F(ScrollerTest, OnlyTouchesInTheWindowCount)
{
	// Starts above the window, whose edge is at 2, and then moves into it. Where the finger went
	// down decides.
	Swipe(3.f, 0.f, 8);
	list->inputEnabled = false;
	Swipe(-1.f, 1.f, 8);
	EXPECT_EQ(list->scrollPos(), 2.f);
}

TEST_F(ScrollerTest, RowsKnowWhetherTheyAreSeen)
{
	for(const char *name : {"first", "last"}) {
		Object &row = Object::Create(name, list->Owner().Find("content"));
		row.SetPosition({0.f, name == std::string("first") ? -.5f : -9.5f, 0.f});
		row.Add<Row>();
	}
	list->SetScroll(2.f);
	// At 2 the window shows 0 to 4 of the list, at 8 it shows 6 to 10. Rows start out as visible,
	// so only a change is told.
	EXPECT_THAT(TakeStory(), ElementsAre("last goes"));
	list->SetScroll(8.f);
	EXPECT_THAT(TakeStory(), ElementsAre("first goes", "last comes"));
}

TEST_F(ScrollerTest, ButtonsArePressedOnlyWhereTheyAreSeenAndAtRest)
{
	Object &below = Object::Create("below");
	below.SetLayer(Camera::OVERLAY_LAYER);
	// The same height as the row while the list is at 2, but a button of its own outside the list.
	// The touch must go past the clipped row and reach this one.
	below.SetPosition({0.f, -3.f, 1.f});
	Object &row = Object::Create("row", list->Owner().Find("content"));
	row.SetPosition({0.f, -5.f, 0.f}); // 3 below the middle
	for(Object *object : {&below, &row}) {
		object->Add<Collider>().size = {1.f, 1.f, .01f};
		object->Add<Button>();
	}
	const auto isPressed = [](const Object &object) {
		return object.Get<Button>()->buttonState() == ButtonState::Down;
	};
	const auto touch = [](float y) {
		Input::FingerDown(Pixel(y));
		Frame();
	};
	const auto release = [] {
		Input::FingerUp(Pixel(0.f));
		Frame();
		Frame();
	};
	touch(-3.f);
	EXPECT_TRUE(isPressed(below));
	EXPECT_FALSE(isPressed(row));
	release();

	list->SetScroll(4.f);
	// A short swipe leaves the list gliding. The next touch only stops it, though the row is now
	// inside the window.
	Swipe(0.f, .4f, 4);
	ASSERT_TRUE(list->isScrolling());
	touch(row.WorldPosition().y);
	EXPECT_FALSE(isPressed(row)) << "the finger only caught the list";
	release();
	Rest();
	list->SetScroll(4.f);
	touch(row.WorldPosition().y);
	EXPECT_TRUE(isPressed(row));
	release();
}

TEST(PlayerAvatarTest, OutsideIdsCannotLeaveTheCache)
{
	// Only the last part of an id may go into the path, or "../" would lead out of the folder.
	EXPECT_EQ(PlayerAvatar::CachePath("../../1a", 57, 57).filename(), "1a_57x57");
	EXPECT_EQ(
		PlayerAvatar::CachePath("../../1a", 57, 57).parent_path(), PlayerAvatar::CachePath("7", 9, 9).parent_path());
}
