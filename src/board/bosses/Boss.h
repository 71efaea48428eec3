#pragma once

#include "board/bosses/BossAnimator.h"
#include "board/bosses/BossArena.h"
#include "data/BossData.h"
#include "level/LevelBossData.h"

// Whom the player fights on a boss stage. Every cut of the board hurts him, and from time to time he strikes back; how,
// is up to his kind. The worse he is off, the worse is his mood, and the shorter are the breaks.
class Boss : public Component {
public:
	// Step into the arena with the hit points and habits of his level.
	virtual void Init(const LevelBossData &data, const BossSettings &settings, LevelMode levelMode, BossArena &arena);
	// Stand above the board, wherever his panel has come to lie.
	void StandInPlace();

	void Hit(float damage, float slicePower);
	void Heal(float amount);
	// The stage starts anew.
	virtual void Reset();

	BossType type() const { return _type; }
	float hitPoint() const { return _hitPoint; }
	float originalHitPoint() const { return _totalHitPoint; }
	// The share of his hit points that he has left.
	float life() const { return _hitPoint / _totalHitPoint; }
	bool isBeaten() const { return _hitPoint <= 0.f; }
	// His mood: 0 calm to 3 furious.
	int bossState() const { return _bossState; }

	// His title, and what he does to the player.
	static std::string GetLocalizedName(BossType type);
	static std::string GetLocalizedInfo(BossType type);

protected:
	void Created() override;
	void Enabled() override;
	void Update() override;

	// The time of the next action has come. Called every frame until a kind sets another time.
	virtual void DoAction() = 0;
	// What only his kind has in the settings.
	virtual void ReadSettings(const NamedValues &) {}
	virtual float GetActionTime() const;
	virtual void OnChangeBossHitPoint(float) {}
	virtual void OnChangeBossState();
	virtual void OnStageStart() = 0;
	virtual void OnShapeSliced(float) {}

	// Act from now on, first after the usual time.
	void EnableActions();
	// What every attack begins with. A lasting one goes on until the animator is told to stop.
	void StartAttack(BossAnimator::Attack attack, const std::string &sound);

	BossArena &arena() const { return *_arena; }

	Ref<BossAnimator> bossAnimator;
	bool isPlaying = false;
	bool isActionEnabled = false;
	float actionTime = 0.f; // seconds to the next action
	int actionCount = 0;    // since the stage began

private:
	void SetHitPoint(float value);
	int StateFor(float hitPoint) const;

	Ref<BossArena> _arena;
	BossType _type = BossType::None;
	float _hitPoint = 100.f, _totalHitPoint = 100.f;
	int _bossState = 0;
	// By mood.
	std::vector<float> actionTimeMin, actionTimeMax, actionOnceRatio;
};
