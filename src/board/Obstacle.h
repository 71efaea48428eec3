#pragma once

#include "board/BaseObstacle.h"
#include "level/LevelObstacleData.h"

// An obstacle that stands free on the board or floats over it: still, turning in place or travelling. One that travels
// gives way to a star that it would squeeze.
class Obstacle : public BaseObstacle {
public:
	static void Describe(Description<Obstacle> &d);

	// The speeds are board units and degrees a second.
	void Init(
		BoardKeeper *keeper, BoundaryShape &board, const LevelObstacleData &data, float speed, float rotationSpeed);

	ObstacleType type() const { return _type; }

	SlashHit TestBody(const Slash &slash) const override;
	void OnBoardCut(const BoardCut &cut) override;
	void CutInAir(const Slash &slash) override { CutOffInAir(slash); }

protected:
	void Travel(float delta) override;
	std::string Name() const override;
	std::string BurningName() const override { return "FireObstacle"; }

private:
	// The first free star that is pinned between this and the edge of the board, or none.
	const Star *FindPinnedStar(float delta) const;
	bool Touches(const Star &star, vec2 place) const;
	void GiveWay(const Star &star, float delta);
	bool LosesGround() const;

	ObstacleType _type = ObstacleType::None;
	// The post on which it turns.
	Ref<Object> stand;
};
