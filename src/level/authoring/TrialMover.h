#pragma once

#include <span>
#include <vector>

#include "core/ShapePoint.h"
#include "level/LevelObjectData.h"

// Something that moves over a stage while the trial player plays it: it drifts and bounces, or follows its path, as in
// the game.
struct TrialMover {
	// Speed in board units a second; the heading in degrees is for those without a path.
	TrialMover(const LevelObjectData &data, float radius, float speed, float heading);

	vec2 position;
	vec2 velocity{0.f};
	float radius;

	// Move on over a board, on which slabs may lie.
	void Advance(float delta, std::span<const ShapePoint> board, std::span<const std::vector<ShapePoint>> slabs = {});
	// Move on over the whole screen.
	void AdvanceOverScreen(float delta);

private:
	// Seconds since the begin of the path, of how many.
	vec2 PointOnPath(float time) const;

	const PathData *path = nullptr;
	float time = 0.f;
	float duration = 0.f;
	float direction = 1.f; // on the path: 1 or -1
};
