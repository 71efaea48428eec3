#pragma once

#include "board/BaseObstacle.h"
#include "level/LevelDeathStickData.h"

// A bar that turns while it drifts over the whole screen. It burns or vanishes by turns, and a power slash fells it.
class DeathStick : public BaseObstacle {
public:
	static void Describe(Description<DeathStick> &d) { d.Base<BaseObstacle>(); }

	void Init(BoardKeeper *keeper, BoundaryShape &board, const LevelDeathStickData &data);

	std::vector<HitShape> HitShapes() const override { return {HitShape::Polygon(shape().BoardOutline().points)}; }
	void OnBoardCut(const BoardCut &cut) override;
	void CutInAir(const Slash &slash) override;

protected:
	vec2 GetBoundaryShapeIntersectionVector(vec2 at, float angle) const override;
	std::string Name() const override { return "DeathStick"; }
	std::string BurningName() const override { return "DeathStick_FireOn"; }

private:
	float length = 1.5f;
};
