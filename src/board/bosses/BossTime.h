#pragma once

#include "board/bosses/TimeTurningBoss.h"

// An owl with clocks for eyes. When the player pauses for too long, he turns time back until the next cut interrupts
// him or the board is whole again.
class BossTime : public TimeTurningBoss {
public:
	static void Describe(Description<BossTime> &d) { d.Base<TimeTurningBoss>(); }

protected:
	void ReadSettings(const NamedValues &values) override { comboDelay = values.Get("comboDelay", 0.f); }
	void OnStageStart() override { isActionEnabled = false; }
	void DoAction() override;
	void OnChangeBossHitPoint(float change) override;
	void OnShapeSliced(float share) override;
};
