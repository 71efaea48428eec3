#pragma once

#include <optional>
#include <span>
#include <vector>

#include "core/ShapePoint.h"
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

// Where two edges of a ring cross, each given by the corner at which it starts.
struct SelfCrossing {
	size_t first = 0;
	size_t second = 0;
	vec2 place{0.f};
};

namespace MeshCreatorHelper {

// Cut a clockwise ring between the two crossings that lie nearest to the ends of the line. None when there is no
// crossing to or from the part that stays within reach of the line, measured along it.
std::optional<LayerCutInfo> Slice(std::span<const vec3> ring, const CutLine &line, float reach);

std::vector<vec3> ToRing(std::span<const ShapePoint> outline);
// The area within a ring, below 0 when it runs counter-clockwise. Exact enough to tell so of a splinter.
double Area(std::span<const vec3> ring);
bool LiesWithin(std::span<const vec3> ring, vec2 place);
std::optional<SelfCrossing> FindSelfCrossing(std::span<const vec3> ring);

// Corners beside a cut may reach over it, as rims lean inwards. Draw them back behind the cut, which is the edge that
// starts at the given corner.
void DrawBack(std::vector<vec3> &ring, size_t cutEdge);

}
