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
	// How many corners come to the other piece than the one to which they belong.
	int misplaced = 0;
};

// The piece to which a corner of a ring belongs, as far as it is known.
enum class CutSide : int8_t { Unknown, Remaining, Removed };

namespace MeshCreatorHelper {

// Cut a clockwise ring between the two crossings that misplace the fewest corners; of those, the ones that lie nearest
// to the ends of the line. Without sides, no corner is misplaced. None when there is no crossing to or from the part
// that stays within reach of the line, measured along it, or when a ring left whole would misplace fewer.
std::optional<LayerCutInfo> Slice(
	std::span<const vec3> ring, const CutLine &line, float reach, std::span<const CutSide> sides = {});

}
