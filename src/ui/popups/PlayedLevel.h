#pragma once

#include <string>

#include "core/GameTypes.h"
#include "engine/scene/Component.h"

// What a won level earned, line by line as the player is told.
struct LevelResult {
	int sliceScore = 0;
	int bonusCatchScore = 0;
	int comboScore = 0;
	int maxCombo = 0;
	int lastSliceScore = 0;
	int extraMoveScore = 0;
	int stars = 0;
	// The player has them already.
	int softCoins = 0;

	int TotalScore() const { return sliceScore + bonusCatchScore + comboScore + lastSliceScore + extraMoveScore; }
};

// How far the player has come in the running stage, for whoever offers him help. Shares run from 0 to 1.
struct StageProgress {
	bool isBoss = false;
	// Of the board: what is left, and what must remain.
	float shapePercent = 1.f;
	float targetPercent = 0.f;
	// What is still to cut, or the hit points that the boss has left.
	float leftPercent = 1.f;
	// Boards to come, this one included.
	int stagesLeft = 1;
	// Hits that no shield took, seconds of play, and offers to save him.
	int hits = 0;
	float playTime = 0.f;
	int saveMeCount = 0;
};

// A level as popups see it: what they ask of the level controller, and what they have it do.
class PlayedLevel : public Component {
public:
	virtual const std::string &levelSetName() const = 0;
	virtual LevelMode levelMode() const = 0;
	virtual int level() const = 0;
	virtual bool isDailyChallengeLevel() const = 0;
	// The player has slashed: leaving now costs a life.
	virtual bool hasLevelPlayed() const = 0;
	virtual LevelResult Result() const = 0;
	virtual StageProgress Progress() const = 0;

	// Back to the first stage, with nothing scored.
	virtual void ResetLevel() = 0;
	virtual void UserDidGiveUp() {}
	// In the fight with a boss: a stronger sword for the next try, or none.
	virtual void BossBoosterSelected(int /*boosterLevel*/) {}
	virtual void BossBossterDismissed() {}
	// Leave for the map, at this level or at another that opens there.
	virtual void GoBackToMap() = 0;
	virtual void GoBackToMap(int levelToShow, bool openNewLevel) = 0;

	// How the level goes on when a popup has left

	// From the stage that is set, after a ResetLevel the first.
	virtual void ReStartStage() = 0;
	// The stage built anew, after an advert if one is due.
	virtual void RefreshStage() = 0;
	// With the help that the player has taken.
	virtual void UseSaveMe() = 0;
	virtual void UseExtraSlashBooster() = 0;
	virtual void UseExtraSwordBooster() = 0;
	// Lost, since he has declined it.
	virtual void LevelFailedBySaveMeHelperPopup() = 0;
	virtual void LevelFailedByExtraSlashHelperPopup() = 0;
	virtual void LevelFailedByExtraSwordHelperPopup() = 0;
};
