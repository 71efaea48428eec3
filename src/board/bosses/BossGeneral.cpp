#include "board/bosses/BossGeneral.h"

#include <algorithm>

#include "core/EventManager.h"
#include "engine/base/WeightedDraw.h"

void BossGeneral::Describe(Description<BossGeneral> &d)
{
	d.Base<TimeTurningBoss>();
	d.Field("smokeAttackFx", &BossGeneral::smokeAttackFx);
	d.Field("ironAttackFx", &BossGeneral::ironAttackFx);
}

void BossGeneral::Enabled()
{
	TimeTurningBoss::Enabled();
	Listen(EventManager::OnDragonBreathPowerUpUsed, [this](Direction, float) { isDragonBreathBreakActive = true; });
}

void BossGeneral::ReadSettings(const NamedValues &values)
{
	constexpr const char *WEIGHTS[] = {"smokeWeights", "timeWeights", "ironWeights"};
	for(size_t i = 0; i < attackWeights.size(); ++i) {
		attackWeights[i] = values.Get(WEIGHTS[i], std::vector<int>());
		attackWeights[i].resize(4, 1);
	}
	comboDelay = values.Get("timeComboDelay", 0.f);
	smokeCoreAction.smokeDuration = values.Get("smokeDur", smokeCoreAction.smokeDuration);
	smokeCoreAction.smokeScale = values.Get("smokeScale", smokeCoreAction.smokeScale);
	waitSmokeBombDissapearForAttack = values.Get("waitSmokeBombDissapearForAttack", false);
	ironCoreAction.minNearEdgeLength = values.Get("ironNearEdgeLen", ironCoreAction.minNearEdgeLength);
	ironCoreAction.bigEdgeSelectRatio = values.Get("ironBigEdgeSelectRatio", ironCoreAction.bigEdgeSelectRatio);
}

void BossGeneral::OnStageStart()
{
	isDragonBreathBreakActive = false;
	isSmokeAttackEnabled = true;
	EnableActions();
}

void BossGeneral::DoAction()
{
	if(isWaitingForTheLight())
		return;
	if(isRewinding()) {
		if(!RewindTimeForOnePiece())
			StopTimeAttack(0.f);
		return;
	}
	const std::optional<AttackType> attack = GetConvenientAttackType();
	if(!attack)
		actionTime = GetActionTime();
	else if(attack == AttackType::Time)
		StartRewinding();
	else if(attack == AttackType::Iron)
		StartIronAttack();
	else
		StartSmokeAttack();
}

std::optional<BossGeneral::AttackType> BossGeneral::GetConvenientAttackType() const
{
	const bool isPossible[] = {isSmokeAttackEnabled && !isDragonBreathBreakActive, CanRewindTime(),
		ironCoreAction.CanAddIronEdge(arena(), true)};
	std::array<int, 3> weights{};
	for(size_t i = 0; i < weights.size(); ++i)
		weights[i] = isPossible[i] ? attackWeights[i][bossState()] : 0;
	const auto drawn = Random::Draw(weights);
	return drawn != weights.end() ? std::optional(AttackType(drawn - weights.begin())) : std::nullopt;
}

void BossGeneral::StartIronAttack()
{
	isActionEnabled = false;
	StartAttack(BossAnimator::Attack::Slam, "Boss Iron Attack");
	ironAttackFx->Play([this] {
		if(!isPlaying)
			return;
		arena().Shake(.1f, .25f);
		// The edge may be gone by now; then it was a blow into the air.
		if(ironCoreAction.AddIronEdge(arena(), true))
			++actionCount;
		EnableActions();
	});
}

void BossGeneral::StartSmokeAttack()
{
	isActionEnabled = isSmokeAttackEnabled = false;
	StartAttack(BossAnimator::Attack::Throw, "Boss Smoke Attack");
	smokeAttackFx->Play([this] {
		if(!isPlaying)
			return;
		++actionCount;
		if(!waitSmokeBombDissapearForAttack)
			EnableActions();
		smokeCoreAction.ThrowSmoke(arena(), *this, bossAnimator->throwingHand(), [this] {
			isSmokeAttackEnabled = true;
			if(waitSmokeBombDissapearForAttack)
				EnableActions();
		});
	});
}

void BossGeneral::StopTimeAttack(float delay)
{
	StopRewinding(delay);
	EnableActions();
}

void BossGeneral::OnChangeBossHitPoint(float change)
{
	if(change > 0.f && AllPiecesAreItsPlace())
		StopTimeAttack(1.f);
}

void BossGeneral::OnShapeSliced(float share)
{
	if(!isRewinding())
		return;
	if(share > minSlicePercent)
		StopTimeAttack(0.f);
	else
		actionTime = std::max(actionTime, SMALL_CUT_PAUSE);
}

void BossGeneral::Reset()
{
	TimeTurningBoss::Reset();
	smokeAttackFx->Reset();
	ironAttackFx->Reset();
	smokeCoreAction.Reset();
}
