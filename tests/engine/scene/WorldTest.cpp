/*
 * Checks how the world changes scenes, loads them in the background and divides a frame into
 * physics steps. A scene is a template whose name starts with "Scenes/". Asking for one does not
 * replace the running scene at once; that happens when a frame is stepped, so the fixture runs one
 * frame to get scene "One" in place.
 */
#include "SceneTest.h"

namespace {

class WorldTest : public SceneTest {
protected:
	WorldTest()
	{
		UseTemplates(R"(
		<template name="Scenes/One"><node id="a" component="Storyteller"/></template>
		<template name="Scenes/Two"><node id="b" component="Storyteller"/></template>)");
		World::LoadScene("One");
		Frames(1);
		TakeStory();
	}
};

}

TEST_F(WorldTest, ScenesFollowEachOtherAtTheEndOfTheFrame)
{
	Object::Create("kept", Object::FindInScene("a")).Add<Storyteller>();
	// As a child of "a" it would be destroyed with it; persisting lets it outlive the scene.
	Object::FindInScene("kept")->Persist();
	Storyteller &a = *Object::FindInScene("a")->Get<Storyteller>();
	a.also = [](const std::string &hook) {
		if(hook == "update")
			World::LoadScene("Two");
		// An object created while the old scene is being torn down still belongs to that scene,
		// and must be gone before "b" is created.
		if(hook == "destroyed")
			Object::Create("leftover").Add<Storyteller>();
	};
	TakeStory();
	Frames(1);
	EXPECT_THAT(TakeStory(), ElementsAre("kept first", "a update", "kept update", "a late", "kept late", "a disabled",
								 "a destroyed", "leftover created", "leftover enabled", "leftover disabled",
								 "leftover destroyed", "b created", "b enabled", "b first"));
	EXPECT_EQ(World::SceneName(), "Two");
	// The persistent object, the root of the new scene and "b".
	EXPECT_EQ(World::CountObjects(), 3);
}

TEST_F(WorldTest, AMissingSceneLeavesTheRunningOne)
{
	World::LoadScene("Three");
	Frames(1);
	EXPECT_TRUE(Object::FindInScene("a"));
	EXPECT_THAT(Log::TakeErrors(), ElementsAre("There is no scene \"Three\""));
}

TEST_F(WorldTest, LoadsInTheBackground)
{
	// Static, so that the captureless function handed to the world can read it for as long as the
	// world keeps it.
	static float ready = 0.f;
	World::AddPreparer([](const std::string &name) {
		story.push_back(name);
		return [] { return ready; };
	});
	const auto loading = World::LoadSceneInBackground("Two");
	EXPECT_THAT(TakeStory(), ElementsAre("Scenes/Two"));
	// Full progress alone must not switch scenes while this is set.
	loading->holdBack = true;
	ready = .5f;
	Frames(2);
	EXPECT_EQ(loading->progress, .5f);
	ready = 1.f;
	Frames(2);
	EXPECT_EQ(loading->progress, 1.f);
	EXPECT_TRUE(Object::FindInScene("a"));
	EXPECT_FALSE(loading->done);
	loading->holdBack = false;
	Frames(1);
	EXPECT_TRUE(loading->done);
	EXPECT_TRUE(Object::FindInScene("b"));
}

TEST_F(WorldTest, PhysicsStepsFillTheFrame)
{
	std::vector<float> steps;
	const Subscription subscription = World::PhysicsStep.Subscribe([&](float seconds) { steps.push_back(seconds); });
	World::SetFixedStep(1.f / 64.f);
	Clock::SetScale(.5f);
	// 1/32 s of real time holds two fixed steps of 1/64 s, and half speed shortens each to 1/128
	// s. At scale 0 no step is made.
	Frames(1, 1. / 32.);
	EXPECT_THAT(steps, ElementsAre(1.f / 128.f, 1.f / 128.f));
	Clock::SetScale(0.f);
	Frames(1);
	EXPECT_EQ(steps.size(), 2u);
}
