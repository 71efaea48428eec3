// Hits, swords, and the help that the player is offered.

#include "core/EventManager.h"
#include "core/HapticFeedback.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "play/GameController.h"

namespace {

// Real seconds.
constexpr double SAFE_TIME_AFTER_SHIELD = .5;

}

void GameController::PlayerHadDamage(vec3 damagePosition)
{
	SliceInterrupted();
	// One slash may meet several things; it breaks one sword.
	if(_status != GameStatus::Playing)
		return;
	if(Clock::RealTime() - _lastShieldUseTime <= SAFE_TIME_AFTER_SHIELD)
		return;
	PlayDamageAnimation(damagePosition);
	if(_powerUpCtrl->shieldCount() > 0) {
		_powerUpCtrl->UseShieldPowerUp();
		_lastShieldUseTime = Clock::RealTime();
	} else {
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
	_soundManager->Play("Star Collide");
	HapticFeedback::Impact(HapticFeedback::ImpactType::Medium);
}

void GameController::BreakTheSword(float actionDelay)
{
	SetSwordCount(_swordCount - 1, true);
	StageFailed();
	if(_swordCount > 0)
		After(actionDelay, [this] { RefreshStage(); });
	else
		OfferHelp([this] { LevelFailed(0.f); });
}

void GameController::ShowExtraSlashPopup()
{
	OfferHelp([this] { BreakTheSword(0.f); });
}

void GameController::OfferHelp(std::function<void()> onDismissed)
{
	if(_isHelperPopupOpen)
		return;
	_isHelperPopupOpen = true;
	Stop(_gameSpeed * 1.5f);
	After(
		1.5f,
		[this, onDismissed] {
			_isHelperPopupOpen = false;
			onDismissed();
		},
		HELP_OFFER);
}
