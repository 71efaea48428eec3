#pragma once

#include "board/BaseObstacle.h"

// A strip of iron along an edge of the board. No slash gets past it.
class IronEdge : public BaseObstacle {
public:
	static void Describe(Description<IronEdge> &d);

	// Armour the edge that starts at that corner of the board.
	void Init(
		BoardKeeper *keeper, BoundaryShape &board, int pointIndex, const LevelObjectActionSettings &settings = {});

	// The longest one is the first target of a thunderbolt.
	float lengthSqr() const;

	// One that has vanished stops nobody.
	SlashHit TestBody(const Slash &slash) const override
	{
		return isInvisible() ? SlashHit() : BaseObstacle::TestBody(slash);
	}
	std::vector<HitShape> HitShapes() const override { return {HitShape::Polygon(shape().BoardOutline().points)}; }
	void OnBoardCut(const BoardCut &cut) override;
	void Detach() override;

protected:
	std::string Name() const override { return "IronEdge"; }
	std::string BurningName() const override { return "FireEdge"; }
	DynamicShape::Materials MakeMaterials(const BoundaryShape &board) const override;

private:
	float length = 0.f; // of the whole strip
};
