#pragma once

#include "board/ActionModeCycle.h"
#include "level/LevelDeathRingData.h"

// A ring that drifts over the whole screen. It burns or vanishes by turns, and breaks when a power slash crosses it.
class DeathRing : public MoveableObject {
public:
	static void Describe(Description<DeathRing> &d);

	void Init(BoardKeeper *keeper, BoundaryShape &board, const LevelDeathRingData &data);

	SlashHit TestSlash(const Slash &slash) const override;
	SlashHit TestBody(const Slash &slash) const override;
	std::vector<HitShape> HitShapes() const override { return {HitShape::Circle(position(), radius)}; }
	void OnBoardCut(const BoardCut &cut) override;
	void CutInAir(const Slash &slash) override;
	bool IsSliceableIron() const override { return !cycle->isInvisible(); }
	void Detach() override;

protected:
	void UpdateLogic(float delta) override;

private:
	bool IsMetBy(vec2 from, vec2 to, vec3 &place) const;
	void Break(vec2 from, vec2 to);

	Ref<ActionModeCycle> cycle;
	Ref<MeshRenderer> ring;
	float radius = 1.5f;
};
