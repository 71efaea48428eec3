/*
 * Fits the base controller to one budget of slashes that lasts through all stages of a level.
 * SetStage fills the budget at the first stage alone, slices and hits draw on it through
 * TakeSlash, and bonuses and NextStage add to it. UsePreBoosters starts the powers of the streak,
 * and ResetLevel must clear their flag and stop a running power before the next run.
 */
#include "ninjaplus/GameControllerNP.h"

#include "core/EventManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "ninjaplus/LevelBuilderNP.h"
#include "ninjaplus/PreboosterControllerNP.h"
#include "ninjaplus/StageEndExtraSlash.h"
#include "ninjaplus/StageHudNP.h"
#include "ninjaplus/UserDataNP.h"
#include "ninjaplus/UtilsNP.h"
#include "play/powerups/PowerUpThrow.h"
#include "stagecraft/SceneController.h"

namespace {

// A slash that cuts and then hits something costs one slash, not two. Seconds of game time.
constexpr double SLASH_TIME = .3;
// The second helping of a first slash that the player's streak makes stronger.
constexpr float FIRST_SLASH_BONUS = .5f;

}

void GameControllerNP::Describe(Description<GameControllerNP> &d)
{
	d.Base<GameController>();
	d.Field("streakPowerController", &GameControllerNP::streakPowerController);
}

void GameControllerNP::Enabled()
{
	GameController::Enabled();
	Listen(EventManager::OnBonusUsed, [this](Bonus *bonus) {
		if(bonus->type() != BonusType::ExtraMoves)
			return;
		SetRemainingSlashCount(_remainingSlashCount + bonus->extraMoves(), true, true, false);
		UtilsNP::Fly("Bonus ExtraMoves", PowerUpThrow::ToOverlay(bonus->Owner().WorldPosition()),
			StageHudNP::SlashCounterPlace());
	});
}

bool GameControllerNP::SetLevelData()
{
	_levelData = LevelBuilderNP::Build(_level);
	// False when the builder had no stage to offer, so the base class learns that there is nothing
	// to play.
	return bool(_levelData);
}

void GameControllerNP::SetStage(int stageIdx, bool withAnimation)
{
	// Later stages go on with what is left of the budget.
	if(stageIdx == 0)
		_remainingSlashCount = LevelBuilderNP::SlashBudget(_level);
	// The level's number is the seed, so a stage that is set up again starts from the same
	// sequence. The guard below needs a name: a temporary would be gone before the base class sets
	// up the stage.
	chance = RandomSource(uint64_t(_level));
	const RandomSource::Use use(chance);
	GameController::SetStage(stageIdx, withAnimation);
}

int GameControllerNP::SlashBudget() const
{
	return LevelBuilderNP::SlashBudget(_level);
}

void GameControllerNP::TakeSlash()
{
	// Time counts from the last slash that was paid, as a free one doesn't renew it. With calls at
	// 10.0, 10.2 and 10.35 seconds, the first and the third are paid.
	if(Clock::Time() - lastSlashDecrementTime <= SLASH_TIME)
		return;
	lastSlashDecrementTime = Clock::Time();
	GameController::TakeSlash();
}

float GameControllerNP::ApplySlice(float cut)
{
	const float share = GameController::ApplySlice(cut);
	// The power is stopped before the second helping, so one slash alone gets it: a cut of .2 is
	// followed by one of .1. The caller still gets the share of the first helping only.
	if(streakPowerController->isSlashTwoXActive()) {
		streakPowerController->StopStreakPower();
		GameController::ApplySlice(cut * FIRST_SLASH_BONUS);
	}
	return share;
}

void GameControllerNP::ThrowBonus(
	float share, const IntersectionPoint &point1, const IntersectionPoint &point2, vec3 push)
{
	const RandomSource::Use use(chance);
	// Large cuts may earn slashes, and so may any good cut when few are left.
	int moves = 0;
	// The first bonus needs a draw above .4 and one more needs a draw above .6, so it gets rarer.
	// A large cut that fails here can still win by the second rule. The limits are checked before
	// adding, so the total can reach 4 + 2 = 6 slashes and no more.
	if(share > .35f && numExtraMovesThrown <= 1 && Random::Value() > .4f + .2f * float(numExtraMovesThrown))
		moves = Random::Value() < .9f ? 1 : 2;
	else if(share > .15f && (_remainingSlashCount == 1 || _remainingSlashCount == 2) && numExtraMovesThrown <= 4 &&
			Random::Value() < .5f)
		moves = 2;
	// Without slashes to give, the base class decides what is thrown.
	if(moves == 0)
		return GameController::ThrowBonus(share, point1, point2, push);
	_bonusCtrl->GenerateBonus(BonusType::ExtraMoves, point1, point2, push, moves);
	numExtraMovesThrown += moves;
}

void GameControllerNP::BreakTheSword(float actionDelay)
{
	// Pay for the hit first, as the check below needs the count after it: a hit with the last
	// slash leads to the popup and not to another try.
	TakeSlash();
	StageFailed();
	if(_remainingSlashCount > 0)
		TryStageAgain(actionDelay);
	else
		help.ShowExtraSlashPopup();
}

void GameControllerNP::UsePreBoosters()
{
	// The exchange empties the shared list as it hands it over, so boosters chosen once are used
	// once.
	for(const BoosterType type : std::exchange(PreboosterControllerNP::preboosterTypes, {}))
		UsePreBooster(type, true);
	// Tests and sets the flag in one step. Later calls skip the powers until ResetLevel clears it.
	if(!std::exchange(didCheckStreakPowers, true))
		CheckStreakPowers();
}

void GameControllerNP::CheckStreakPowers()
{
	if(UserDataNP::DoesUserHaveStreakPower(StreakPower::TwoXOnFirstSlash))
		streakPowerController->StartStreakPower(.5f);
	if(UserDataNP::DoesUserHaveStreakPower(StreakPower::ImmuneForTenSeconds)) {
		_powerUpCtrl->AddShieldPowerUp(true);
		_isGameWaitPreBoostersForStart = true;
	}
}

// Needs a stage after the current one, as it reads the entry at _stage + 1. Until SetStage runs
// near the end, _stage still means the stage just won.
Routine GameControllerNP::NextStage()
{
	SlowDownForNextStage();
	co_await Delay(1.25f);
	Reset(false);
	ClearStageForNextStage();
	co_await Delay(.75f);
	// The wait for the next shape would be silent without its music.
	PlayGameMusic(_levelData->stages[_stage + 1].gameMode);
	co_await Delay(1.f);
	const bool isStreakPower = UserDataNP::DoesUserHaveStreakPower(StreakPower::PlusOneAfterEachShape);
	// The power gives a slash after each stage; without it, only an empty budget is helped out, so
	// that the next stage can be played at all.
	if(isStreakPower || _remainingSlashCount <= 0) {
		Object *extraSlash = Template::Instantiate("Stage End Extra Slash");
		extraSlash->Get<StageEndExtraSlash>()->PlayAnimation(StageHudNP::SlashCounterPlace(), isStreakPower);
		co_await Delay(StageEndExtraSlash::FLIGHT_TIME);
		// Counted when the flight is over. A count below zero is lifted to zero first, so 0 and -1
		// both become 1, while 5 becomes 6.
		SetRemainingSlashCount(std::max(_remainingSlashCount, 0) + 1, true, false, false);
	}
	co_await Delay(.75f);
	SetStage(_stage + 1, true);
	After(.75f, [this] { StartStageWithUnlockedBoosterCheck(); });
	PlayGameMusic();
}

LevelResult GameControllerNP::Result() const
{
	LevelResult result = GameController::Result();
	// Failures alone decide: none gives three stars, any number gives two.
	result.stars = UserDataNP::numFailsInLastCompletedLevel == 0 ? 3 : 2;
	return result;
}

void GameControllerNP::RecordLevelComplete()
{
	UserDataNP::RecordLevelComplete();
}

void GameControllerNP::RecordLevelFail()
{
	UserDataNP::RecordLevelFail();
}

// Leaving a level that is still running counts as a loss.
void GameControllerNP::UserDidGiveUp()
{
	// What is won or lost stays so.
	if(_status != GameStatus::LevelCompleted && _status != GameStatus::LevelFailed)
		RecordLevelFail();
}

void GameControllerNP::ResetLevel()
{
	// Both go back before the base class resets, so an unused first-slash power doesn't reach into
	// the new run, and UsePreBoosters can grant it afresh.
	didCheckStreakPowers = false;
	streakPowerController->StopStreakPower();
	GameController::ResetLevel();
}

void GameControllerNP::GoBackToMap(int levelToShow, bool openNewLevel)
{
	SceneController::LoadMapNP(levelToShow, openNewLevel, LeaveReason());
}
