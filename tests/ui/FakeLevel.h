#pragma once

#include <string>
#include <vector>

#include "engine/scene/Describe.h"
#include "level/Level.h"
#include "ui/popups/PlayedLevel.h"

// A level behind a popup that notes what it is told to do.
class FakeLevel : public PlayedLevel {
public:
	static void Describe(Description<FakeLevel> &d)
	{
		d.Method("ReStartStage", &FakeLevel::ReStartStage);
		d.Method("RefreshStage", &FakeLevel::RefreshStage);
		d.Method("UseSaveMe", &FakeLevel::UseSaveMe);
		d.Method("UseExtraSlashBooster", &FakeLevel::UseExtraSlashBooster);
		d.Method("UseExtraSwordBooster", &FakeLevel::UseExtraSwordBooster);
		for(const char *method : {"LevelFailedBySaveMeHelperPopup", "LevelFailedByExtraSlashHelperPopup",
				"LevelFailedByExtraSwordHelperPopup"})
			d.Method(method, &FakeLevel::Lose);
	}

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
	void GoBackToMap(int level, bool) override { done.push_back("map at " + std::to_string(level)); }
	void ReStartStage() { done.push_back("restart"); }
	void RefreshStage() { done.push_back("refresh"); }
	void BossBoosterSelected(int level) override { done.push_back("sword " + std::to_string(level)); }
	void BossBossterDismissed() override { done.push_back("no sword"); }

	void UseSaveMe() { done.push_back("saved"); }
	void UseExtraSlashBooster() { done.push_back("more slashes"); }
	void UseExtraSwordBooster() { done.push_back("more swords"); }
	void Lose() { done.push_back("lost"); }

	StageProgress progress{.shapePercent = .38f, .targetPercent = .3f, .leftPercent = .08f, .stagesLeft = 2};
	bool isDaily = false;
	std::string set = Level::mainLevelSetName;
	std::vector<std::string> done;
};
