#include "board/bosses/BossSmoke.h"

#include "core/EventManager.h"
#include "online/AchievementManager.h"

void BossSmoke::Describe(Description<BossSmoke> &d)
{
	d.Field("attackFx", &BossSmoke::attackFx);
}

void BossSmoke::Enabled()
{
	Boss::Enabled();
	Listen(EventManager::OnDragonBreathPowerUpUsed, [this](Direction) {
		bossStateWhenDragonBreathIsActiveted = bossState();
		AchievementManager::DragonBreathUsed();
	});
}

void BossSmoke::ReadSettings(const NamedValues &values)
{
	coreAction.smokeDuration = values.Get("smokeDur", coreAction.smokeDuration);
	coreAction.smokeScale = values.Get("smokeScale", coreAction.smokeScale);
	dragonBreathBreakTime = values.Get("dragonBreathBreak", 0.f);
}

float BossSmoke::GetActionTime() const
{
	return bossStateWhenDragonBreathIsActiveted ? dragonBreathBreakTime : Boss::GetActionTime();
}

void BossSmoke::OnChangeBossState()
{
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
	if(!isPlaying)
		return;
	++actionCount;
	coreAction.ThrowSmoke(arena(), *this, bossAnimator->throwingHand(), [this] { EnableActions(); });
}

void BossSmoke::Reset()
{
	Boss::Reset();
	attackFx->Reset();
	coreAction.Reset();
}
