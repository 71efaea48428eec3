/*
 * Gives scene tests a fresh world, a clock they advance by hand and components that record their
 * hooks. The record is one global list, filled by Storyteller and by the tests themselves, and
 * emptied when read. A test fails at its end if it leaves logged errors that it has not taken.
 */
#pragma once

#include <filesystem>
#include <fstream>
#include <functional>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <string>
#include <unistd.h>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/Describe.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// What components of the tests did, in order.
inline std::vector<std::string> story;

// Tells the story of its hooks, and may do more in them.
class Storyteller : public Component {
public:
	static void Describe(Description<Storyteller> &d)
	{
		d.Field("size", &Storyteller::size);
		d.Field("tint", &Storyteller::tint);
		d.Optional("friendly", &Storyteller::friendly);
		d.Method("Greet", &Storyteller::Greet);
		d.Method("Say", &Storyteller::Say);
	}

	float size = 0.f;
	Color tint{1.f};
	Ref<Storyteller> friendly;
	// Called after the hook is written to the story, so whatever it sets off is told later.
	std::function<void(const std::string &hook)> also;

	void Greet() { Tell("greets"); }
	void Say(std::string text) { Tell("says " + text); }

protected:
	void Created() override { Tell("created"); }
	void Enabled() override { Tell("enabled"); }
	void FirstFrame() override { Tell("first"); }
	void Update() override { Tell("update"); }
	void LateUpdate() override { Tell("late"); }
	void Disabled() override { Tell("disabled"); }
	void Destroyed() override { Tell("destroyed"); }

private:
	void Tell(const std::string &hook)
	{
		story.push_back(Owner().Name() + " " + hook);
		if(also)
			also(hook);
	}
};

// A component that can be told to do anything.
class Actor : public Component {
public:
	using Component::Listen;
};

class SceneTest : public testing::Test {
protected:
	SceneTest()
	{
		RegisterComponent<Storyteller>("Storyteller");
		Clock::SetScale(1.f);
		Log::TakeErrors();
		story.clear();
	}
	~SceneTest() override
	{
		// Clearing the world first lets errors logged during the teardown reach the check below.
		World::Clear();
		EXPECT_THAT(Log::TakeErrors(), IsEmpty());
		std::filesystem::remove_all(folder);
	}

	// 1/64 is exact in binary, so 64 frames add up to exactly one second and tests may rely on the
	// very frame in which something happens.
	static void Frames(int count, double seconds = 1. / 64.)
	{
		for(int i = 0; i < count; ++i) {
			Clock::Advance(seconds);
			World::Step();
		}
	}
	static std::vector<std::string> TakeStory() { return std::exchange(story, {}); }

	// Make these the game's templates.
	void UseTemplates(const std::string &xml)
	{
		std::filesystem::create_directories(folder);
		std::ofstream(folder / "test.xml") << "<templates>\n" << xml << "\n</templates>\n";
		Template::SetFolder(folder);
	}

private:
	// The process id keeps test programs that run at the same time out of each other's files.
	std::filesystem::path folder =
		std::filesystem::temp_directory_path() / ("vorlik-templates-" + std::to_string(getpid()));
};
