#pragma once

#include "engine/render/Label.h"
#include "engine/render/ParticleEmitter.h"
#include "engine/scene/Animator.h"

class LevelStats;
class PowerUpController;

// Counts cuts in quick succession and shows their number from the second on. A long chain sets the sword on fire: until
// the chain breaks, it cuts iron too.
class Combo : public Component {
public:
	static void Describe(Description<Combo> &d);

	void Init(PowerUpController &powerUps, LevelStats &levelStats);
	// Forget the chain, and the longest one.
	void Clear();

	int sliceCountInChain() const { return _sliceCountInChain; }
	bool isPowerComboMode() const { return _isPowerComboMode; }

protected:
	void Created() override;
	void Enabled() override;
	void Update() override;

private:
	void OnShapeSliced(float slicePercentage);
	// Called by the clips when the number should change.
	void OnChangeCountNumber();
	void BreakComboChain();
	void StartPowerCombo();
	void EndPowerCombo();
	void Jitter();

	Ref<PowerUpController> powerUps;
	LevelStats *levelStats = nullptr;
	Ref<Label> countLabel;
	Ref<Object> number;
	Ref<ParticleEmitter> fire;

	bool isComboEnabled = false;
	int _sliceCountInChain = 0;
	int maxSliceCountInChain = 0;
	int currentStage = 0;
	bool _isPowerComboMode = false;
	// Seconds until the chain breaks, and since the number last moved.
	float sliceTimer = 0.f;
	float shakeTime = 0.f;
};
