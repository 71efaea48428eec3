#pragma once

#include "board/bosses/Boss.h"
#include "board/bosses/BossAttackFx.h"
#include "board/bosses/BossSmokeCoreAction.h"

// A toad with a belt full of smoke bombs. After the dragon's breath has blown a cloud away, he takes longer between two
// bombs.
class BossSmoke : public Boss {
public:
	static void Describe(Description<BossSmoke> &d);

	void Reset() override;

protected:
	void Enabled() override;
	void ReadSettings(const NamedValues &values) override;
	float GetActionTime() const override;
	void OnChangeBossState() override;
	void OnStageStart() override { EnableActions(); }
	void DoAction() override;

private:
	void OnAttackReady();
	void TeachDragonBreath();

	BossSmokeCoreAction coreAction;
	// His mood when the dragon's breath was used, if it was.
	std::optional<int> bossStateWhenDragonBreathIsActiveted;
	float dragonBreathBreakTime = 0.f;
	// The player has the dragon's breath and does not know yet that it helps.
	bool isTutorialModeEnabled = false;
	Sequence lesson;
	Ref<BossAttackFx> attackFx;
};
