/*
 * Takes the place of a played level, so popups can be tested without playing one. Its queries
 * return fixed values or the public fields, which a test may change before it opens a popup. Its
 * commands do nothing but add a short note to done, which shows what a popup asked for and in what
 * order.
 */
#pragma once

#include <string>
#include <vector>

#include "level/Level.h"
#include "ui/popups/PlayedLevel.h"

// A level behind a popup that notes what it is told to do.
class FakeLevel : public PlayedLevel {
public:
	const std::string &levelSetName() const override { return set; }
	LevelMode levelMode() const override { return LevelMode::Casual; }
	int level() const override { return 3; }
	bool isDailyChallengeLevel() const override { return isDaily; }
	bool hasLevelPlayed() const override { return true; }
	LevelResult Result() const override
	{
		return {.sliceScore = 900, .lastSliceScore = 100, .stars = 2, .softCoins = 20};
	}
	StageProgress Progress() const override { return progress; }
	void ResetLevel() override { done.push_back("reset"); }
	void GoBackToMap() override { done.push_back("map"); }
	// Notes the level but not the flag: level 4 gives "map at 4".
	void GoBackToMap(int level, bool) override { done.push_back("map at " + std::to_string(level)); }
	void ReStartStage() override { done.push_back("restart"); }
	void RefreshStage() override { done.push_back("refresh"); }
	void BossBoosterSelected(int level) override { done.push_back("sword " + std::to_string(level)); }
	void BossBossterDismissed() override { done.push_back("no sword"); }

	void UseSaveMe() override { done.push_back("saved"); }
	void UseExtraSlashBooster() override { done.push_back("more slashes"); }
	void UseExtraSwordBooster() override { done.push_back("more swords"); }
	// All three ways to lose leave the same note, so done does not tell which helper popup gave
	// up.
	void LevelFailedBySaveMeHelperPopup() override { done.push_back("lost"); }
	void LevelFailedByExtraSlashHelperPopup() override { done.push_back("lost"); }
	void LevelFailedByExtraSwordHelperPopup() override { done.push_back("lost"); }

	// The parts agree with each other: .38 less the target of .3 leaves .08.
	StageProgress progress{.shapePercent = .38f, .targetPercent = .3f, .leftPercent = .08f, .stagesLeft = 2};
	bool isDaily = false;
	std::string set = Level::mainLevelSetName;
	std::vector<std::string> done;
};
