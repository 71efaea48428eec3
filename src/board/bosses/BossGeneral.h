#pragma once

#include <array>

#include "board/bosses/BossIronCoreAction.h"
#include "board/bosses/BossSmokeCoreAction.h"
#include "board/bosses/TimeTurningBoss.h"

// A tiger who commands what the other bosses do: he turns time back, armours the board and throws smoke, whatever is
// possible and suits his mood.
class BossGeneral : public TimeTurningBoss {
public:
	static void Describe(Description<BossGeneral> &d);

	void Reset() override;

protected:
	void Enabled() override;
	void ReadSettings(const NamedValues &values) override;
	void OnStageStart() override;
	void DoAction() override;
	void OnChangeBossHitPoint(float change) override;
	void OnShapeSliced(float share) override;

private:
	enum class AttackType { Smoke, Time, Iron };

	// None when he can do nothing, or wants to do nothing of what he can.
	std::optional<AttackType> GetConvenientAttackType() const;
	void StartIronAttack();
	void StartSmokeAttack();
	void StopTimeAttack(float delay);

	BossIronCoreAction ironCoreAction;
	BossSmokeCoreAction smokeCoreAction;
	bool isSmokeAttackEnabled = true;
	bool isDragonBreathBreakActive = false;
	bool waitSmokeBombDissapearForAttack = false;
	// How readily he uses each attack, by his mood.
	std::array<std::vector<int>, 3> attackWeights;
	Ref<BossAttackFx> smokeAttackFx, ironAttackFx;
};
