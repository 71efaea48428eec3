// Hits and swords, and how help that the player has taken works.

#include "core/EventManager.h"
#include "core/HapticFeedback.h"
#include "data/Booster.h"
#include "data/DataManager.h"
#include "data/InGameItemKeys.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "online/GSManager.h"
#include "play/GameController.h"

namespace {

// Real seconds.
constexpr double SAFE_TIME_AFTER_SHIELD = .5;

}

void GameController::PlayerHadDamage(vec3 damagePosition)
{
	// Comes before the checks, so even a hit that costs nothing ends the slash.
	slashInput->SliceInterrupted();
	// One slash may meet several things; it breaks one sword.
	if(!MayPlayerAct())
		return;
	// A shield used at 10.0 still covers a hit at 10.5, but not one at 10.6.
	if(Clock::RealTime() - _lastShieldUseTime <= SAFE_TIME_AFTER_SHIELD)
		return;
	PlayDamageAnimation(damagePosition);
	// One hit is paid for once: by a shield if there is one, else by an offer to save the player,
	// and by a sword if neither applies.
	if(_powerUpCtrl->shieldCount() > 0) {
		_powerUpCtrl->UseShieldPowerUp();
		_lastShieldUseTime = Clock::RealTime();
	} else if(const SaveMeOfferReason reason = help.ReasonToSave(); reason != SaveMeOfferReason::NoOffered) {
		help.ShowSaveMePopup(reason);
	} else {
		// Must look at the count before BreakTheSword lowers it.
		if(_swordCount > 0)
			ShowBrokenSword(damagePosition);
		BreakTheSword(1.5f);
	}
	_hasLevelPlayed = true;
	EventManager::PlayerCollided();
}

void GameController::PlayDamageAnimation(vec3 position)
{
	_cameraFade->FadeFrom(.6f, .1f);
	if(Object *flash = Template::Instantiate("Star Hit Anim", &_boundaryShape->FxContainer())) {
		// Behind what was hit, so that the player sees what it was.
		flash->SetPosition(position + vec3(0.f, 0.f, .04f));
		flash->SetAngle(Random::Range(0.f, 360.f));
	}
	Shake(.12f, .3f);
	_soundManager->Play("Star Collide");
	HapticFeedback::Impact(HapticFeedback::ImpactType::Medium);
}

void GameController::ShowBrokenSword(vec3 position)
{
	if(Object *sword = Template::Instantiate("Broken Sword", &_boundaryShape->FxContainer()))
		sword->SetPosition(position + vec3(0.f, 0.f, -.1f));
}

// From two swords to one, the stage fails and is tried again after the delay. From one to none,
// the player is offered new swords instead, and the delay plays no part.
void GameController::BreakTheSword(float actionDelay)
{
	SetSwordCount(_swordCount - 1, true);
	if(_swordCount > 0) {
		StageFailed();
		TryStageAgain(actionDelay);
		return;
	}
	// With new swords the player may go on where he is.
	if(!Booster::Settings().extraSwordAllowsResumeLevel)
		StageFailed();
	help.ShowExtraSwordBuyPopup();
}

// The boss help popup takes the place of the retry here and gets the same delay. RefreshStage is
// not called in that case.
void GameController::TryStageAgain(float delay)
{
	if(_boss && help.IsBossHelpDue())
		help.ShowBossBoosterHelperPopup(delay);
	else
		After(delay, [this] { RefreshStage(); });
}

void GameController::UseSaveMe()
{
	InGameItem &saveMe = *DataManager::Instance()->GetInGameItem(InGameItemKeys::GetSaveMeKey());
	DataManager::Instance()->ChangeInGameItemCount(saveMe, saveMe.count() - 1, true);
	// Restarts the stage if it has failed already; otherwise the objects pick up speed again over
	// half a second.
	ResumeStoppedGame(.5f);
	// What hurt him is still there.
	_powerUpCtrl->AddShieldPowerUp(true);
	GSManager::SaveMeUsed();
	EventManager::VGoodUsed(saveMe.key(), 1);
}

void GameController::UseExtraSlashBooster()
{
	_boosterCtrl->BoosterUsed(BoosterType::ExtraSlash);
	OnExtraSlashPowerUpUsed(false);
}

void GameController::UseExtraSwordBooster()
{
	const BoosterSettings settings = Booster::Settings();
	// Sets the count rather than adding to it.
	SetSwordCount(settings.extraSwordCount, true);
	GSManager::Instance()->SaveMeSwordUsed();
	// Whether this goes on or starts the stage anew depends on BreakTheSword: it leaves the stage
	// unfailed when the settings allow resuming, and ResumeStoppedGame goes by that status.
	ResumeStoppedGame(.5f);
	EventManager::VGoodUsed(InGameItemKeys::GetExtraSwordKey(), 1);
}
