// What bonuses, boosters and power-ups do to the level.

#include "board/Star.h"
#include "core/EventManager.h"
#include "data/Tutorial.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "online/AchievementManager.h"
#include "online/GSManager.h"
#include "play/DragonBreathWind.h"
#include "play/GameController.h"

namespace {

// Shares of normal speed and pitch while time runs slowly.
constexpr float BUDDHA_TIME_FACTOR = .3f, BUDDHA_PITCH = .7f;
// Seconds for which a star stays frozen.
constexpr float SHORTEST_FROST = 10.f, LONGEST_FROST = 20.f;
// The player tries out at leisure what he has just learned.
constexpr float FIRST_FROST = 60.f;

}

void GameController::ExplodeStarByPowerUp(Star &star, bool isBonus)
{
	// Only bonuses count for the achievement, not every power-up. The type is read before the star
	// explodes.
	if(isBonus && CountsDeeds())
		AchievementManager::StarDestroyedByBonus(star.type());
	star.Explode();
}

void GameController::FreezeStarByPowerUp(Star &star)
{
	// TeachOnce decides the length: the first frost lasts 60 seconds, later ones a random time
	// between 10 and 20.
	const bool isFirst = TeachOnce(Tutorial::TUTORIAL_ICE_BONUS);
	star.Freeze(isFirst ? FIRST_FROST : Random::Range(SHORTEST_FROST, LONGEST_FROST));
	Shake(.05f, .25f);
}

void GameController::ChageStarToBambooByPowerUp(Star &star)
{
	star.ChangeTo(StarType::Bamboo);
}

void GameController::OnBuddhaPowerUpStart()
{
	// The last one may still be speeding up.
	speedChange.Finish();
	// Multiplies the current speed instead of setting a fixed one: 1 becomes .3, whereas a speed
	// caught halfway at .5 would become .15. Hence the change still under way is finished first.
	SetGameSpeed(_gameSpeed * BUDDHA_TIME_FACTOR);
	_musicManager->SetPitch(BUDDHA_PITCH, .2f);
	buddhaFx = Template::Instantiate("Buddha Bonus Warning")->Get<BuddhaFx>();
	// Pieces cut later do not depend on this call: CreateSlices sets the flag again for each cut,
	// from the bonus then active.
	_boundaryShape->SetPiecesAreGhosts(true);
}

void GameController::OnBuddhaPowerUpTimerRewinded()
{
	if(buddhaFx)
		buddhaFx->Flash();
}

void GameController::OnBuddhaPowerUpDidFinish()
{
	// Speed and pitch glide back over .2 seconds here, while an interruption sets both back at
	// once.
	SetGameSpeed(1.f, .2f);
	_musicManager->SetPitch(1.f, .2f);
	if(buddhaFx)
		buddhaFx->Stop();
}

void GameController::OnBuddhaPowerUpInterrupted()
{
	SetGameSpeed(1.f);
	_musicManager->SetPitch(1.f);
	if(buddhaFx)
		buddhaFx->Stop();
}

void GameController::StopTimeForLesson(float seconds)
{
	// Buddha time has to end before time is stopped, because the handlers for its end set the
	// speed to 1 and would start the game moving again.
	_powerUpCtrl->EndBuddha();
	SetGameSpeed(0.f, seconds);
}

void GameController::OnBuddhaPowerUpZenModeStart()
{
	_musicManager->SetPitch(1.f);
	_musicManager->Play("Zen Mode");
	Template::Instantiate("Zen Mode Anim");
	if(buddhaFx)
		buddhaFx->StartZenMode();
}

void GameController::OnPowerSlashPowerUpStart()
{
	SetSlashType(SlashType::PowerSlash);
}

void GameController::OnPowerSlashPowerUpDidFinished()
{
	// Booster and power combo can both call for the power slash at the same time. Each of the two
	// end handlers looks whether the other is still active, so the default slash returns only with
	// the last of them.
	if(!combo->isPowerComboMode())
		SetSlashType(defaultSlashType);
}

void GameController::OnPowerComboEnd()
{
	if(_powerUpCtrl->activeBooster() != BoosterType::PowerSlash)
		SetSlashType(defaultSlashType);
}

// The type is held twice, here for the tests against objects and in slashInput, so it should be
// changed only through this method.
void GameController::SetSlashType(SlashType type)
{
	_slashType = type;
	slashInput->SetSlashType(type);
}

void GameController::OnDragonBreathPowerUpUsed()
{
	// The direction is drawn once and handed to both the wind and the event, so that what is seen
	// and what the listeners do agree. The event is sent even if the wind could not be created.
	const Direction direction = Random::Range(0, 2) ? Direction::Forward : Direction::Reverse;
	if(Object *wind = Template::Instantiate("Dragon Breath Wind", fxContainer.Get()))
		wind->Get<DragonBreathWind>()->Init(direction, 3.f);
	Shake(.03f, 5.f, true, .4f);
	EventManager::DragonBreathPowerUpUsed(direction, Booster::Settings().dragonBreathObstacleFireBreakTime);
}

void GameController::OnExtraSlashPowerUpUsed(bool isPreBooster)
{
	const int slashes = Booster::Settings().extraSlashCount;
	// Before the stage starts, the gift raises the budget as well as the remaining slashes: with 5
	// slashes and a gift of 3, both become 8. During play only the remaining slashes grow, and the
	// game, which may have stopped for want of them, goes on.
	if(isPreBooster) {
		targetSlashCount += slashes;
		_remainingSlashCount += slashes;
		hud->slashCounter()->ChangeSlashWithBooster(_remainingSlashCount);
		return;
	}
	SetRemainingSlashCount(_remainingSlashCount + slashes, true, true, true);
	ResumeStoppedGame(.5f);
	GSManager::Instance()->ExtraSlashUsed();
}

void GameController::OnExtraBambooPowerUpUsed()
{
	// Against a boss, nothing but his hit points counts.
	if(_boss)
		return;
	// SetStage sets the target anew, so the gift holds for the current stage only.
	_targetPercentage += Booster::Settings().extraBambooPercent;
	hud->bambooBar()->ChangeTargetPercentageWithBooster(_targetPercentage);
}

void GameController::OnExtraSwordPowerUpUsed()
{
	hasSwordComeBack = true;
	// The default grows first and the current number is then set to it, so lost swords come back
	// too: with a default of 3 and one sword left, the player has 4 afterwards.
	++_defaultSwordCount;
	SetSwordCount(_defaultSwordCount, true);
}

void GameController::OnPowerUpShowEnd()
{
	// The flag is cleared as it is read, so a second end of the show cannot start the stage again.
	if(std::exchange(_isGameWaitPreBoostersForStart, false))
		StartStageAfterAllChecks(0.f);
}
