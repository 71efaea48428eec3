/*
 * Checks how screen size and safe area become scales and margins, when a haptic pulse is let
 * through, and which frames count towards an average frame rate. Device and HapticFeedback are
 * used through static calls: a new InitDeviceData replaces the figures that later expectations
 * read, and callbacks stay in HapticFeedback until the next Init. The frame rate checker hears of
 * play through EventManager, so level events and Update calls must come in the order of a played
 * level.
 */
#include "core/Device.h"

#include <gtest/gtest.h>
#include <optional>

#include "core/AverageFPSChecker.h"
#include "core/Config.h"
#include "core/EventManager.h"
#include "core/HapticFeedback.h"

TEST(Device, FitsTheGameToTheScreen)
{
	struct Case {
		vec2 size;
		float contentScale, contentScaleMax;
		Device::ImageSetType type;
		const char *suffix;
	};
	using enum Device::ImageSetType;
	for(const Case &c : {Case{{1080, 1920}, 1.f, 1.f, IPhoneFive, ""}, Case{{1080, 2340}, .81923f, .9f, IPhoneFive, ""},
			Case{{1440, 3200}, .79875f, .9f, IPhoneFive, ""}, Case{{1536, 2048}, 1.f, 1.f, IPadRetina, "-ipadhd"},
			Case{{768, 1024}, 1.f, 1.f, IPad, "-ipad"}, Case{{640, 960}, 1.f, 1.f, IPhoneFour, ""}}) {
		SCOPED_TRACE(c.size.y);
		Device::InitDeviceData({c.size, {0, 0, c.size.x, c.size.y}, 5.68f});
		EXPECT_NEAR(Device::contentScale(), c.contentScale, 1e-4f);
		EXPECT_NEAR(Device::contentScaleMax(), c.contentScaleMax, 1e-4f);
		EXPECT_EQ(Device::imageSetType(), c.type);
		EXPECT_EQ(Device::imageSuffix(), c.suffix);
		EXPECT_FLOAT_EQ(Config::dashlineThickness(), c.size.x / 25.f);
	}
}

TEST(Device, KeepsClearOfNotches)
{
	Device::InitDeviceData({{1080, 2340}, {27, 54, 1026, 2196}, 5.f});
	EXPECT_FLOAT_EQ(Device::orthoScreenHeight(), 10.f);
	EXPECT_FLOAT_EQ(Device::orthoScreenWidth(), 10.f * 1080 / 2340);
	const Device::ScreenMargin margin = Device::screenMargin();
	// The safe area starts 54 pixels up and is 2196 high, which leaves 2340 - 54 - 2196 = 90 at
	// the top. Two thirds of that count, about 0.256 units.
	EXPECT_NEAR(margin.top, 10.f * 90 / 2340 * 2 / 3, 1e-5f);
	EXPECT_NEAR(margin.bottom, 10.f * 54 / 2340, 1e-5f);
	EXPECT_NEAR(margin.left, 10.f * 27 / 2340, 1e-5f);
	EXPECT_NEAR(margin.right, margin.left, 1e-5f);
	// Empty device data must give a zero margin; a NaN from a division by zero would fail here
	// too.
	Device::InitDeviceData({});
	EXPECT_NEAR(Device::screenMargin().top, 0.f, 1e-5f);
}

TEST(HapticFeedback, PulsesOnlyInPlaceOfSound)
{
	int pulses = 0;
	bool sound = true;
	HapticFeedback::Impact(HapticFeedback::ImpactType::Light);
	HapticFeedback::Init([&](auto) { ++pulses; }, [&] { return sound; });
	HapticFeedback::Impact(HapticFeedback::ImpactType::Heavy);
	EXPECT_EQ(pulses, 0);
	sound = false;
	HapticFeedback::Impact(HapticFeedback::ImpactType::Heavy);
	EXPECT_EQ(pulses, 1);
	// The callbacks hold references to the locals above, so they have to go before the test
	// returns.
	HapticFeedback::Init(nullptr, nullptr);
}

TEST(AverageFPSChecker, MeasuresPlayedFramesAlone)
{
	std::optional<float> average;
	AverageFPSChecker checker([&](float fps) { average = fps; });
	const auto frames = [&](int count, float delta) {
		for(int i = 0; i < count; ++i)
			checker.Update(delta);
	};
	const auto quit = [] { EventManager::LevelQuit("Main", LevelMode::Casual, 1, "PlayerQuitLevel"); };
	frames(10000, 1.f);
	EventManager::LevelStart("Main", LevelMode::Casual, 1);
	// Only these 7000 frames and the 200 after the pause count. The slow ones before the start and
	// during the pause would pull the average far below 50.
	frames(7000, .02f);
	EventManager::GamePaused();
	frames(10000, 1.f);
	EventManager::GameResumed();
	frames(200, .02f);
	quit();
	EXPECT_FALSE(average) << "7200 frames are not enough";
	EventManager::LevelStart("Main", LevelMode::Casual, 2);
	// The count goes on from the level before: frame 7201 is enough for a report, at 1 / 0.02 =
	// 50.
	frames(1, .02f);
	quit();
	EXPECT_NEAR(average.value_or(0.f), 50.f, .01f);
}
