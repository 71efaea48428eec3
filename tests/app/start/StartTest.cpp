/*
 * Checks how loading tips are drawn, and that a held back key repeats in the running game.
 * RootTest starts the whole game for its test and steps it frame by frame.
 */
#include "app/start/Loader.h"
#include "app/start/StartGame.h"
#include "core/EventManager.h"
#include "engine/base/Random.h"
#include "engine/platform/Application.h"
#include "engine/platform/Input.h"
#include "engine/scene/SceneTest.h"
#include "support/TempFolder.h"

namespace {

const std::vector<LoadingTip> TIPS{{"A", "Tip A"}, {"B", "Tip B"}, {"C", "Tip C"}};

}

TEST(LoaderTest, TipsComeByTheirWeightsAndNeverTwiceInARow)
{
	const TempFolder folder;
	const auto next = [&](const Loader::TipWeights &weights) { return Loader::GetRandomTip(TIPS, weights); };
	// A was seen last, B weighs nothing and Unknown names no tip, so only C is left.
	const Loader::TipWeights weights{{"Unknown", 100}, {"A", 5}, {"B", 0}, {"C", 1}};
	for(int i = 0; i < 10; ++i) {
		Preferences::Set("LAST_SEEN_TIP", "A");
		EXPECT_EQ(next(weights), "C");
	}
	std::map<std::string, int> counts;
	std::string last;
	for(int i = 0; i < 60; ++i) {
		// Without weights no tip is favoured: 60 draws give about 20 each, so more than 10 is a
		// loose bound.
		const std::string tip = next({});
		EXPECT_NE(tip, last);
		++counts[last = tip];
	}
	for(const LoadingTip &tip : TIPS)
		EXPECT_GT(counts[tip.name], 10);
	EXPECT_EQ(Loader::GetRandomTip({}, weights), "");
	EXPECT_EQ(Loader::GetRandomTip({{"A", ""}}, {}), Loader::GetRandomTip({{"A", ""}}, {}));
}

class RootTest : public testing::Test {
protected:
	RootTest()
	{
		Application::Start({.window = false, .sound = false});
		services = StartGame();
	}
	~RootTest() override
	{
		Input::HoldBack(false);
		Application::Stop();
	}
	static void Seconds(double seconds)
	{
		// 1/64 is exact in binary, so two seconds are exactly 128 frames.
		for(double passed = 0.; passed < seconds; passed += 1. / 64.)
			Application::Frame(1. / 64., false);
	}

	// Declared before the services, so the folder outlives them.
	const TempFolder folder;
	std::unique_ptr<Services> services;
};

TEST_F(RootTest, AHeldBackKeyRepeats)
{
	Seconds(1.);
	int presses = 0;
	const Subscription subscription = EventManager::OnPhysicalBackButtonPressed.Subscribe([&] { ++presses; });
	// The repeats must come even while the game's clock stands still.
	Clock::SetScale(0.f);
	Input::HoldBack(true);
	Seconds(2.);
	EXPECT_EQ(presses, 3);
	Clock::SetScale(1.f);
}
