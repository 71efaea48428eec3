#pragma once

#include "engine/base/RandomSource.h"
#include "ninjaplus/StreakPowerController.h"
#include "play/GameController.h"

// Runs a level of Ninja Plus: four boards with one budget of slashes for all of them. There are no swords: a hit costs
// a slash and begins the board anew. Levels won in a row make the player stronger, and only his progress in Ninja Plus
// is recorded.
class GameControllerNP : public GameController {
public:
	static void Describe(Description<GameControllerNP> &d);

	bool isNinjaPlusMode() const override { return true; }
	LevelResult Result() const override;
	// Win the stage as it is.
	void ForceStageComplete() { StageCompleted(); }

	void ResetLevel() override;
	void UserDidGiveUp() override;
	void GoBackToMap(int levelToShow, bool openNewLevel) override;

protected:
	void Enabled() override;

	// The level and its boards
	bool SetLevelData() override;
	int SwordsForLevel() const override { return 0; }
	void SetSwordCount(int, bool) override {}
	void SetStage(int stageIdx, bool withAnimation) override;

	// The slashes
	int SlashBudget() const override;
	int SlashesAtStart() const override { return _remainingSlashCount; }
	void TakeSlash() override;
	float ApplySlice(float cut) override;
	void ThrowBonus(float share, const IntersectionPoint &point1, const IntersectionPoint &point2, vec3 push) override;
	void BreakTheSword(float actionDelay) override;
	void LevelFailedByExtraSlashHelperPopup() override { LevelFailed(.25f); }

	// From stage to stage, to the result
	// They are chosen on the map and after a failure.
	bool ShouldOfferPrebooster() const override { return false; }
	void UsePreBoosters() override;
	void CheckStreakPowers();
	int Jingle() const override { return IsLastStage() ? 2 : _stage % 2; }
	void ReportStage(StageReport *) const override {}
	Routine NextStage() override;
	void RecordLevelComplete() override;
	void RecordLevelFail() override;

private:
	// What is on the boards, and what they throw up. Whoever plays a level again meets what he knows.
	RandomSource chance{0};
	Ref<StreakPowerController> streakPowerController;
	// The powers of the streak are given once in each run of the level.
	bool didCheckStreakPowers = false;
	// Slashes that bonuses have offered in this level.
	int numExtraMovesThrown = 0;
	// In game time.
	double lastSlashDecrementTime = -1000.;
};
