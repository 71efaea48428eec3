/*
 * Checks how finger events are queued and told frame by frame, which addresses may be opened, and
 * that a paused game stops its sound device. The fixture turns reports into a text, so that order
 * and grouping by frame can be compared at once.
 */
#include "engine/platform/Input.h"

#include <fstream>
#include <gtest/gtest.h>
#include <thread>

#include "engine/platform/Application.h"
#include "support/TempFolder.h"

namespace {

// Writes down what the finger does, one letter a report and a dot a frame.
class InputTest : public testing::Test {
protected:
	void Frames(int count)
	{
		for(; count > 0; --count) {
			Input::Update();
			story += '.';
		}
	}

	std::string story;
	vec2 last{0.f};
	// The subscriptions are declared after the story and the last place, so they are destroyed
	// first and no report can reach a dead member.
	Subscription started = Input::TouchStarted.Subscribe([this](const Touch &) { story += 'S'; });
	Subscription held = Input::TouchHeld.Subscribe([this](const Touch &) { story += 'H'; });
	Subscription ended = Input::TouchEnded.Subscribe([this](const Touch &touch) {
		story += 'E';
		last = touch.position;
	});
};

TEST_F(InputTest, SwipeWithinOneFrameKeepsItsStartAndItsEnd)
{
	Input::FingerDown(vec2(10.f));
	Input::FingerMove(vec2(20.f));
	Input::FingerMove(vec2(30.f));
	Input::FingerUp(vec2(40.f));
	Input::FingerDown(vec2(50.f));
	Frames(3);
	// The start has a frame to itself. Both moves merge into one report, told with the end in the
	// second frame, and the next finger has to wait for the third.
	EXPECT_EQ(story, "S.HE.S.");
	// The end keeps its own place, not that of the second finger, which is already down.
	EXPECT_EQ(last, vec2(40.f));
	Input::FingerUp(vec2(50.f));
	Frames(2);
	// A hold comes before the end even though the finger did not move.
	EXPECT_EQ(story, "S.HE.S.HE..");
}

TEST_F(InputTest, FingerThatRestsIsStillReported)
{
	// Moving without a finger down is not reported: the story starts with S.
	Input::FingerMove(vec2(5.f));
	Input::FingerDown(vec2(10.f));
	Frames(3);
	Input::FingerUp(vec2(10.f));
	Frames(1);
	EXPECT_EQ(story, "S.H.H.HE.");
}

TEST(ApplicationTest, OnlyAddressesForBrowsersAreOpened)
{
	for(const char *address :
		{"https://example.org/a?b=c", "http://example.org", "mailto:someone@example.org", "market://details?id=game"})
		EXPECT_TRUE(Application::OpenAddress(address)) << address;
	// The scheme decides, but a good one is not enough: the line break at the end spoils an
	// otherwise fine address.
	for(const char *address : {"", "file:///etc/passwd", "javascript:alert(1)", "/bin/sh", "--version",
			"https://example.org/\n", "http", "ssh://example.org"})
		EXPECT_FALSE(Application::OpenAddress(address)) << address;
}

// OpenAL writes to a file for as long as the device runs.
TEST(ApplicationTest, APausedGameIsSilent)
{
	const TempFolder folder;
	std::ofstream(folder / "openal.conf")
		<< "[general]\ndrivers = wave\n[wave]\nfile = " << (folder / "heard.wav").string() << "\n";
	// Must be set before the start, which opens the device.
	setenv("ALSOFT_CONF", (folder / "openal.conf").c_str(), 1);
	ASSERT_TRUE(Application::Start({.window = false}));
	const auto heard = [&] { return std::filesystem::file_size(folder / "heard.wav"); };
	const auto wait = [] { std::this_thread::sleep_for(std::chrono::milliseconds(100)); };
	const auto atStart = heard();
	// The device needs a moment to begin writing. This waits up to 100 times 100 milliseconds, ten
	// seconds, and goes on as soon as the file grows.
	for(int i = 0; i < 100 && heard() == atStart; ++i)
		wait();
	EXPECT_GT(heard(), atStart);
	Application::SetPaused(true);
	// Measured after the pause took hold, so whatever was written before it does not count.
	const auto atPause = heard();
	wait();
	EXPECT_EQ(heard(), atPause);
	Application::Stop();
}

}
