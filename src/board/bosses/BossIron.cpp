/*
 * Armours one edge per attack: DoAction checks that an edge can be taken and starts the effect,
 * and the iron is added only in the effect's callback.
 */
#include "board/bosses/BossIron.h"

void BossIron::Describe(Description<BossIron> &d)
{
	d.Field("attackFx", &BossIron::attackFx);
}

void BossIron::ReadSettings(const NamedValues &values)
{
	coreAction.minNearEdgeLength = values.Get("nearEdgeLen", coreAction.minNearEdgeLength);
	coreAction.bigEdgeSelectRatio = values.Get("bigEdgeSelectRation", coreAction.bigEdgeSelectRatio);
}

void BossIron::OnStageStart()
{
	isAttackWaitingForTheAnim = false;
	EnableActions();
}

void BossIron::DoAction()
{
	// When no edge can be armoured, he waits until the player has cut the board into another shape.
	isActionEnabled = false;
	if(!coreAction.CanAddIronEdge(arena(), false))
		return;
	isAttackWaitingForTheAnim = true;
	StartAttack(BossAnimator::Attack::Slam, "Boss Iron Attack");
	attackFx->Play([this] { OnAttackReady(); });
}

void BossIron::OnAttackReady()
{
	isAttackWaitingForTheAnim = false;
	if(!isPlaying)
		return;
	arena().Shake(.1f, .25f);
	// The edge is chosen afresh, since a cut during the effect may have changed the outline. If
	// none fits now, actions stay off until the next cut.
	if(!coreAction.AddIronEdge(arena(), false))
		return;
	++actionCount;
	EnableActions();
}

void BossIron::OnShapeSliced(float)
{
	// A cut during the effect must not enable actions, or a second attack could begin before this
	// one has placed its iron.
	if(!isActionEnabled && !isAttackWaitingForTheAnim)
		EnableActions();
}

void BossIron::Reset()
{
	Boss::Reset();
	attackFx->Reset();
}
