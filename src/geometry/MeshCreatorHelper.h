#pragma once

#include <optional>
#include <span>

#include "geometry/CutLine.h"

// How a cut divides one ring of a slab. The removed corners run from cutStartIndex to cutEndIndex, both included and
// around the end of the ring if need be.
struct LayerCutInfo {
	int cutStartIndex = -1;
	int cutEndIndex = -1;
	vec2 intersection1{0.f}; // where the ring leaves the part that stays
	vec2 intersection2{0.f}; // where it comes back
	// The part that stays reaches over the cut in between.
	bool mainShapeTangled = false;
};

namespace MeshCreatorHelper {

// Cut a clockwise ring between the crossings that lie nearest to the ends of the line. None when there is no crossing
// to or from the part that stays within reach of its end, measured along the line; inside the line all are in reach.
std::optional<LayerCutInfo> Slice(std::span<const vec3> ring, const CutLine &line, float reach);

}
