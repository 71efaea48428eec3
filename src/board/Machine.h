#pragma once

#include "board/Hover.h"
#include "board/MoveableObject.h"

// A small device that stands on the board or floats beside it. Its housing stops slashes; what it does is up to its
// kind.
class Machine : public MoveableObject {
public:
	static void Describe(Description<Machine> &d);

	// Of the housing.
	static constexpr float RADIUS = .15f;

	SlashHit TestBody(const Slash &slash) const override;
	void OnBoardCut(const BoardCut &cut) override;
	bool HoldsItsSide() const override { return true; }

	// The cloud that carries it beside the board.
	Ref<Object> cloud;

protected:
	void Init(BoardKeeper *keeper, BoundaryShape &shape, const LevelObjectData &start, float velocityAngle,
		float rotationAngle);
	void UpdateTransform(float delta) override;
	// Bob and sway together with another one.
	void HoverWith(const Machine &other) { hover = other.hover; }

	// What the statistics call its housing.
	std::string bodyName;
	// It never rides along with a falling piece.
	bool alwaysFlies = false;

private:
	Hover hover;
};
