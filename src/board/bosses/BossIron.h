#pragma once

#include "board/bosses/Boss.h"
#include "board/bosses/BossAttackFx.h"
#include "board/bosses/BossIronCoreAction.h"

// A bull in a helmet. He hammers iron onto the edges of the board.
class BossIron : public Boss {
public:
	static void Describe(Description<BossIron> &d);

	void Reset() override;

protected:
	void ReadSettings(const NamedValues &values) override;
	void OnStageStart() override;
	void DoAction() override;
	void OnShapeSliced(float share) override;

private:
	void OnAttackReady();

	BossIronCoreAction coreAction;
	bool isAttackWaitingForTheAnim = false;
	Ref<BossAttackFx> attackFx;
};
