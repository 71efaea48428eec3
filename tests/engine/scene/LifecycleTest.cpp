/*
 * Checks the life of objects and components: when hooks run, what destroying does at once and what
 * waits for the next frame, how failures are contained, and how events, messages, places and paths
 * behave. Storytellers note each hook they are told of, and TakeStory hands over the notes and
 * empties them, so each check covers just what happened since the last one. Errors are collected
 * in the same way by Log::TakeErrors.
 */
#include "SceneTest.h"

using LifecycleTest = SceneTest;

TEST_F(LifecycleTest, HooksRunInOrder)
{
	Object &object = Object::Create("a");
	object.Add<Storyteller>();
	// Creating and enabling happen within Add, before any frame.
	EXPECT_THAT(TakeStory(), ElementsAre("a created", "a enabled"));
	Frames(1);
	EXPECT_THAT(TakeStory(), ElementsAre("a first", "a update", "a late"));
	object.SetActive(false);
	object.SetActive(true);
	EXPECT_THAT(TakeStory(), ElementsAre("a disabled", "a enabled"));
	Frames(1);
	// The first hook ran once and does not come again after the object is switched off and on.
	EXPECT_THAT(TakeStory(), ElementsAre("a update", "a late"));
	object.Destroy();
	// Destroy tells nobody yet; the hooks run in the next frame, which also frees the object.
	EXPECT_THAT(TakeStory(), IsEmpty());
	Frames(1);
	EXPECT_THAT(TakeStory(), ElementsAre("a disabled", "a destroyed"));
	EXPECT_EQ(World::CountObjects(), 0);
}

TEST_F(LifecycleTest, InactiveObjectsAreCreatedWhenFirstActivated)
{
	Object &parent = Object::Create("parent");
	parent.SetActive(false);
	Object::Create("never").Destroy();
	Object &child = Object::Create("child", &parent);
	child.Add<Storyteller>();
	Frames(1);
	// The child itself is active, but an inactive parent is enough to hold back its hooks.
	EXPECT_THAT(TakeStory(), IsEmpty());
	parent.SetActive(true);
	EXPECT_THAT(TakeStory(), ElementsAre("child created", "child enabled"));

	Object &hidden = Object::Create("hidden");
	hidden.SetActive(false);
	hidden.Add<Storyteller>();
	hidden.Destroy();
	Frames(1);
	// The hidden object was never created in the eyes of its component, so it hears nothing of its
	// end either.
	EXPECT_THAT(TakeStory(), ElementsAre("child first", "child update", "child late"));
}

TEST_F(LifecycleTest, DestroyedObjectsAreGoneAtOnce)
{
	Object &parent = Object::Create("parent");
	Storyteller &witness = Object::Create("child", &parent).Add<Storyteller>();
	const Ref<Object> object = witness.Owner();
	const Ref<Storyteller> component = witness;
	parent.Destroy();
	// References turn empty at once, also for what lies below the destroyed object. The memory
	// itself lasts until the next frame, which is why parent and witness can still be used here.
	EXPECT_FALSE(object);
	EXPECT_EQ(component.Get(), nullptr);
	EXPECT_EQ(Object::FindInScene("child"), nullptr);
	EXPECT_TRUE(parent.Children().empty());
	// A routine begun on a destroyed component does not run.
	EXPECT_FALSE(witness.Run([]() -> Routine { co_return; }).IsRunning());
	// What is made below it does not live either, and is freed with it.
	TakeStory();
	Object::Create("late", &parent).Add<Storyteller>();
	EXPECT_THAT(TakeStory(), IsEmpty());
	Frames(1);
	EXPECT_EQ(World::CountObjects(), 0);
}

TEST_F(LifecycleTest, HooksMayChangeEverything)
{
	Storyteller &a = Object::Create("a").Add<Storyteller>();
	Storyteller &b = Object::Create("b").Add<Storyteller>();
	Frames(1);
	TakeStory();
	a.also = [&](const std::string &hook) {
		if(hook == "update") {
			// b has not had its turn in this frame, so its update is missing from the story.
			b.Destroy();
			// c is made during the updates: it gets its first and late hooks in this frame, but no
			// update.
			Object::Create("c").Add<Storyteller>();
		}
		if(hook == "late")
			a.Destroy();
		if(hook == "destroyed")
			Object::Create("d").Add<Storyteller>();
	};
	Frames(1);
	// Destroyed objects leave at the end of the frame, first all disabled and then all destroyed,
	// in the order of their Destroy calls. What is made at that point, such as d, still gets its
	// first hook in the same frame.
	EXPECT_THAT(
		TakeStory(), ElementsAre("a update", "c created", "c enabled", "c first", "a late", "c late", "b disabled",
						 "a disabled", "b destroyed", "a destroyed", "d created", "d enabled", "d first"));
	// c and d are left.
	EXPECT_EQ(World::CountObjects(), 2);
}

TEST_F(LifecycleTest, AFailingHookStopsNothingElse)
{
	Object::Create("bad").Add<Storyteller>().also = [](const std::string &hook) {
		if(hook == "update")
			throw std::runtime_error("oops");
	};
	Object::Create("good").Add<Storyteller>();
	Frames(1);
	EXPECT_THAT(TakeStory(), testing::Contains("good update"));
	// The error names the component's type and its object, and the other object had its update all
	// the same.
	EXPECT_THAT(Log::TakeErrors(), ElementsAre("Storyteller of \"bad\": oops"));
}

TEST_F(LifecycleTest, SubscriptionsEndWithTheirComponent)
{
	Event<int> event;
	int heard = 0;
	Actor &first = Object::Create("first").Add<Actor>();
	Actor &second = Object::Create("second").Add<Actor>();
	first.Listen(event, [&](int value) {
		heard += value;
		// second is next in line for this very event and must no longer hear it.
		second.Destroy();
	});
	second.Listen(event, [&](int) { ADD_FAILURE() << "heard by the dead"; });
	event.Raise(1);
	// Switching a component off ends its subscriptions, and switching it on does not bring them
	// back: heard stays at 1 after the second event.
	first.SetEnabled(false);
	first.SetEnabled(true);
	event.Raise(1);
	EXPECT_EQ(heard, 1);
}

TEST_F(LifecycleTest, AHandlerThatFailsStopsNobodyElse)
{
	Event<> event;
	int heard = 0;
	Object &object = Object::Create("lamp");
	// The reference is empty, so using it throws. The second listener must still be told.
	object.Add<Actor>().Listen(event, [bulb = Ref<Object>()] { bulb->SetActive(false); });
	object.Add<Actor>().Listen(event, [&] { ++heard; });
	event.Raise();
	EXPECT_EQ(heard, 1);
	EXPECT_THAT(Log::TakeErrors(), ElementsAre(HasSubstr("\"lamp\"")));
}

TEST_F(LifecycleTest, MessagesGoByName)
{
	Object &object = Object::Create("a");
	object.Add<Storyteller>();
	object.Add<Actor>();
	TakeStory();
	EXPECT_TRUE(object.Send("Greet"));
	EXPECT_TRUE(object.Send("Say", std::string("hello")));
	// A plain literal is taken where the handler wants a std::string.
	EXPECT_TRUE(object.Send("Say", "hello"));
	EXPECT_FALSE(object.Send("Sing"));
	EXPECT_THAT(TakeStory(), ElementsAre("a greets", "a says hello", "a says hello"));
	// The result tells that somebody knows the message, not that it went well: the wrong type of
	// value is logged as an error.
	EXPECT_TRUE(object.Send("Say", 5));
	EXPECT_THAT(Log::TakeErrors(), ElementsAre(HasSubstr("Storyteller.Say")));
}

TEST_F(LifecycleTest, ObjectsKeepTheirPlaceWhenTheyMoveInTheTree)
{
	Object &parent = Object::Create("parent");
	parent.SetPosition({3, 1, 0});
	parent.SetAngle(90);
	parent.SetScale(2);
	Object &child = Object::Create("child", &parent);
	child.SetPosition({1, 0, 0});
	// The child's (1, 0) is doubled to (2, 0), turned by 90 degrees to (0, 2) and moved by (3, 1),
	// which gives (3, 3).
	EXPECT_NEAR(child.WorldPosition().x, 3, 1e-5);
	EXPECT_NEAR(child.WorldPosition().y, 3, 1e-5);
	// Without a parent, the child's own values take over what the parent gave it: the place, the
	// angle of 90 and the scale of 2.
	child.SetParent(nullptr);
	EXPECT_NEAR(child.Position().y, 3, 1e-5);
	EXPECT_NEAR(child.Angle(), 90, 1e-4);
	EXPECT_FLOAT_EQ(child.Scale().x, 2);
	child.SetParent(&parent);
	// Going back under the parent undoes this and restores the old place of 1.
	EXPECT_NEAR(child.Position().x, 1, 1e-5);
	parent.SetPosition({0, 0, 0});
	EXPECT_NEAR(child.WorldPosition().y, 2, 1e-5);
	// Nothing gets lost in an object that is squeezed to nothing.
	parent.SetScale(0);
	// A scale of 0 cannot be divided out, so the place must still come out as a finite number.
	child.SetWorldPosition({5, 5, 0});
	EXPECT_FLOAT_EQ(child.Position().x, 5);
	// The child is below the parent, so this would close a circle.
	parent.SetParent(&child);
	EXPECT_THAT(Log::TakeErrors(), ElementsAre(HasSubstr("below itself")));
}

TEST_F(LifecycleTest, FindsTheNearestByPath)
{
	Object &top = Object::Create("top");
	Object &box = Object::Create("box", &top);
	Object::Create("title", &Object::Create("title", &box));
	Object &title = Object::Create("title", &top);
	// The title directly below top wins over the two under box, although those were made earlier.
	EXPECT_EQ(top.Find("title"), &title);
	// Both titles under box have the same name; the path takes the one that box holds itself.
	EXPECT_EQ(top.Find("box/title")->Parent(), &box);
	EXPECT_EQ(top.Find("box/other"), nullptr);
}
