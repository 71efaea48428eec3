/*
 * Runs a cycle of throw, cloud and pause. DoAction switches actions off and starts the effect,
 * whose callback throws the bomb, and actions come back only when the smoke action reports that
 * the clouds are gone. Using the dragon's breath changes the pause between throws and holds back
 * some mood changes.
 */
#include "board/bosses/BossSmoke.h"

#include "core/EventManager.h"
#include "data/DataManager.h"
#include "online/AchievementManager.h"

namespace {

constexpr const char *TUTORIAL = "SmokeBomb";
// Seconds from the throw to the lesson.
constexpr float TIME_TO_SEE = 2.f;

}

void BossSmoke::Describe(Description<BossSmoke> &d)
{
	d.Field("attackFx", &BossSmoke::attackFx);
}

void BossSmoke::Enabled()
{
	Boss::Enabled();
	Listen(EventManager::OnDragonBreathPowerUpUsed, [this](Direction, float) {
		bossStateWhenDragonBreathIsActiveted = bossState();
		lesson.Stop();
		if(!isTutorialModeEnabled)
			AchievementManager::DragonBreathUsed();
	});
	Listen(EventManager::OnTutorialComplete, [this](const std::string &) { isTutorialModeEnabled = false; });
}

void BossSmoke::ReadSettings(const NamedValues &values)
{
	coreAction.smokeDuration = values.Get("smokeDur", coreAction.smokeDuration);
	coreAction.smokeScale = values.Get("smokeScale", coreAction.smokeScale);
	dragonBreathBreakTime = values.Get("dragonBreathBreak", 0.f);
	const UserData &user = DataManager::Instance()->userData();
	isTutorialModeEnabled = !user.IsTutorialCompleted(TUTORIAL) && user.IsBoosterUnlocked(BoosterType::DragonBreath);
}

float BossSmoke::GetActionTime() const
{
	// The test is whether a mood was stored, not its value, so a breath used at mood 0 counts too.
	return bossStateWhenDragonBreathIsActiveted ? dragonBreathBreakTime : Boss::GetActionTime();
}

void BossSmoke::OnChangeBossState()
{
	// Without a stored mood the limit is -2 + 1 = -1, so moods from 0 up reach the base class. If
	// the breath came at mood 1, the limit is 2: a change to 2 is swallowed and 3 gets through.
	if(bossState() > bossStateWhenDragonBreathIsActiveted.value_or(-2) + 1)
		Boss::OnChangeBossState();
}

void BossSmoke::DoAction()
{
	isActionEnabled = false;
	StartAttack(BossAnimator::Attack::Throw, "Boss Smoke Attack");
	attackFx->Play([this] { OnAttackReady(); });
}

void BossSmoke::OnAttackReady()
{
	// The effect can end after play has stopped, and no bomb may be thrown then.
	if(!isPlaying)
		return;
	++actionCount;
	coreAction.ThrowSmoke(arena(), *this, bossAnimator->throwingHand(), [this] { EnableActions(); });
	if(isTutorialModeEnabled)
		TeachDragonBreath();
}

void BossSmoke::TeachDragonBreath()
{
	lesson = Sequence(this)
				 .Wait(TIME_TO_SEE)
				 .Then([this] {
					 if(isPlaying)
						 arena().StartTutorial(TUTORIAL);
				 })
				 .GameTime();
}

void BossSmoke::Reset()
{
	Boss::Reset();
	attackFx->Reset();
	coreAction.Reset();
	lesson.Stop();
}
