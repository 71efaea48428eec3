#pragma once

#include "board/BaseChainStar.h"
#include "engine/render/ParticleEmitter.h"
#include "level/LevelDragonData.h"

// A long dragon that winds its way over the whole screen. Its head hurts, and now and then it breathes a little fire.
class Dragon : public BaseChainStar {
public:
	static void Describe(Description<Dragon> &d);

	using BaseChainStar::Init;
	void Init(BoardKeeper *keeper, BoundaryShape &board, const LevelDragonData &data);

	void OnBoardCut(const BoardCut &) override {}

	Ref<ParticleEmitter> breath;

protected:
	void UpdateLogic(float delta) override;
	std::string Name() const override { return "Dragon"; }

private:
	float nextBreath = 0.f;
	bool isBreathing = false;
};
