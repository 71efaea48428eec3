#include "geometry/PlainSlab.h"

#include <algorithm>
#include <cmath>

#include "core/Math.h"
#include "geometry/OutlineInset.h"

using namespace MeshCreatorHelper;

namespace {

constexpr float THINNEST_NEEDLE = 1e-3f;

// An outline and, by corner, whether a cut made the edge that starts there.
struct Outline {
	std::vector<vec3> corners;
	std::vector<bool> isCut;
};

// Drop the tips of needles without area. A cut along an edge leaves them.
void DropNeedles(Outline &outline)
{
	auto &[corners, isCut] = outline;
	for(size_t i = 0; i < corners.size() && corners.size() > 3;) {
		const size_t before = (i + corners.size() - 1) % corners.size(), after = (i + 1) % corners.size();
		const vec2 tip = corners[i];
		const bool isBeforeNearer =
			glm::distance(tip, vec2(corners[before])) < glm::distance(tip, vec2(corners[after]));
		const vec2 near = corners[isBeforeNearer ? before : after], far = corners[isBeforeNearer ? after : before];
		if(glm::distance(Math::ClosestPointToPointOnLine(near, tip, far), near) > THINNEST_NEEDLE) {
			++i;
			continue;
		}
		// What remains is the longer edge.
		if(isBeforeNearer)
			isCut[before] = isCut[i];
		corners.erase(corners.begin() + i);
		isCut.erase(isCut.begin() + i);
		i = 0;
	}
}

// Make the outline clockwise and free of crossings.
void Untangle(Outline &outline)
{
	auto &[corners, isCut] = outline;
	for(size_t i = 0; i < corners.size(); ++i)
		if(isCut[i])
			DrawBack(corners, i);
	for(;;) {
		if(Area(corners) < 0) {
			std::reverse(corners.begin() + 1, corners.end());
			std::reverse(isCut.begin(), isCut.end());
		}
		const std::optional<SelfCrossing> crossing = FindSelfCrossing(corners);
		if(!crossing)
			return;
		// The crossing closes a loop, and the rest of the outline.
		const auto [first, second, place] = *crossing;
		Outline loop{{corners.begin() + first, corners.begin() + second + 1},
			{isCut.begin() + first, isCut.begin() + second + 1}};
		loop.corners.front() = corners[second] = vec3(place, 0.f);
		corners.erase(corners.begin() + first + 1, corners.begin() + second);
		isCut.erase(isCut.begin() + first + 1, isCut.begin() + second);
		if(std::abs(Area(loop.corners)) > std::abs(Area(corners)))
			outline = std::move(loop);
	}
}

// The outline moved inwards. Corners without room for that stay over the outline's own.
std::vector<vec3> BuildRing(const std::vector<vec3> &outline, float inset, float depth)
{
	std::vector<vec3> ring;
	ring.reserve(outline.size());
	for(vec2 corner : InsetOutline(std::vector<vec2>(outline.begin(), outline.end()), inset))
		ring.emplace_back(corner, -depth);
	const auto drawBack = [&](size_t corner) { ring[corner] = vec3(vec2(outline[corner]), -depth); };
	for(size_t i = 0; i < ring.size(); ++i)
		if(!LiesWithin(outline, ring[i]))
			drawBack(i);
	while(const std::optional<SelfCrossing> crossing = FindSelfCrossing(ring))
		for(size_t edge : {crossing->first, crossing->second}) {
			drawBack(edge);
			drawBack((edge + 1) % ring.size());
		}
	if(Area(ring) <= 0)
		for(size_t i = 0; i < ring.size(); ++i)
			drawBack(i);
	return ring;
}

}

MeshSnapShot BuildPlainSlab(std::span<const ShapePoint> outline, const MeshCreatorSettings &settings)
{
	Outline solid{ToRing(outline), {}};
	// Where a cut starts in a corner, only the edge's end tells.
	for(size_t i = 0; i < outline.size(); ++i)
		solid.isCut.push_back(outline[i].StartsCutEdge() || outline[(i + 1) % outline.size()].EndsCutEdge());
	DropNeedles(solid);
	Untangle(solid);

	std::vector<MCEdge> edges;
	for(int i = 0; i < int(solid.corners.size()); ++i)
		edges.push_back({i, i, solid.isCut[i]});
	const float bevelInset = settings.upperInset + settings.bevelInset,
				bevelHeight = settings.upperHeight + settings.bevelHeight;
	MeshSnapShot slab;
	slab.edges = {edges, edges};
	slab.vertices = {solid.corners, BuildRing(solid.corners, settings.upperInset, settings.upperHeight),
		BuildRing(solid.corners, bevelInset, bevelHeight)};
	return slab;
}
