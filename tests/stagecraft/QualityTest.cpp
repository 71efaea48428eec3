/*
 * Feeds frame times to QualityManager as if levels were played, and checks which preset it picks,
 * tells its listeners and stores in the preferences. A measured preset is stored once and then
 * stands, as does one the player chose.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/EventManager.h"
#include "engine/base/Log.h"
#include "stagecraft/QualityManager.h"
#include "support/TempFolder.h"

namespace {

class QualityTest : public testing::Test {
protected:
	// Play a level at that speed for long enough, and leave it.
	static void PlayAt(float framesPerSecond)
	{
		EventManager::LevelStart("Main", LevelMode::Casual, 1);
		// 7201 updates are two minutes at 60 frames per second and longer at slower speeds.
		for(int frame = 0; frame <= 7200; ++frame)
			QualityManager::Update(1.f / framesPerSecond);
		EventManager::LevelQuit("Main", LevelMode::Casual, 1, "PlayerQuitLevel");
	}
	static std::string Stored() { return Preferences::GetText("QualityPreset"); }

	const TempFolder folder;
	QualityLevelSettings told;
	// Declared after the settings it writes to, so it is gone before they are.
	const Subscription changes =
		EventManager::OnQualitySettingsChanged.Subscribe([this](QualityLevelSettings settings) { told = settings; });
};

}

TEST_F(QualityTest, TheFirstLevelsShowWhatTheDeviceCanDo)
{
	QualityManager::GameInittedToHomeScreen();
	EXPECT_EQ(QualityManager::selectedQualityPreset(), QualityPreset::High);
	EXPECT_EQ(told.particleQuality, QualityLevel::High);
	EXPECT_EQ(Stored(), "");

	PlayAt(44.f);
	EXPECT_EQ(Stored(), "Low");
	EXPECT_EQ(told.particleQuality, QualityLevel::Low);
	// That settles it.
	QualityManager::GameInittedToHomeScreen();
	PlayAt(60.f);
	EXPECT_EQ(Stored(), "Low");
}

TEST_F(QualityTest, ThePlayersChoiceStays)
{
	QualityManager::GameInittedToHomeScreen();
	QualityManager::SetQuality("Medium");
	EXPECT_EQ(told.gameQuality, QualityLevel::Low);
	PlayAt(60.f);
	EXPECT_EQ(Stored(), "Medium");

	// This choice is not stored, so Init brings the stored Medium back.
	QualityManager::SetQuality(QualityPreset::Low, false, false);
	QualityManager::Init();
	EXPECT_EQ(QualityManager::selectedQualityPreset(), QualityPreset::Medium);

	// An unknown name counts as High, but the stored text is left as it is.
	Preferences::Set("QualityPreset", "Best");
	QualityManager::Init();
	EXPECT_EQ(QualityManager::selectedQualityPreset(), QualityPreset::High);
	EXPECT_EQ(Stored(), "Best");
}
