#pragma once

#include <optional>
#include <vector>

#include "board/bosses/BossArena.h"
#include "core/ShapePoint.h"

// How a boss armours the board: with iron on one edge after the other, long ones first. He always leaves the player a
// way to cut.
class BossIronCoreAction {
public:
	// The neighbours of an armoured edge are longer than this, in units.
	float minNearEdgeLength = 0.f;
	// How much he prefers long edges: at 1 he takes the longest.
	float bigEdgeSelectRatio = .3f;

	// Untouched edges are those that no cut has made.
	bool CanAddIronEdge(const BossArena &arena, bool onlyUntouched) const;
	// False when there is no edge to armour.
	bool AddIronEdge(BossArena &arena, bool onlyUntouched) const;

	// The corner at which the chosen edge of the outline starts, or none.
	std::optional<int> FindBestShapePointIndex(const std::vector<ShapePoint> &points, bool onlyUntouched) const;
};
