/*
 * Finds where a cut line divides a closed ring of corners, and measures and repairs such rings.
 * Slice walks the ring twice through VisitCrossings, first to choose the two crossings and then to
 * look for others between them, so both passes agree on sides. Only DrawBack changes the ring it
 * is given.
 */
#include "geometry/MeshCreatorHelper.h"

#include <algorithm>
#include <cmath>

#include "core/Math.h"

namespace MeshCreatorHelper {

namespace {

constexpr float DISTANCE_BEHIND_CUT = 1e-3f;

// Calls visit(edge, place, along, leaves) for each edge of the ring that crosses the endless line: along is the
// distance of the crossing from the start of the line, leaves tells that the ring leaves the part that stays there. A
// corner on the line counts as staying, so no crossing is missed or found twice.
template<class Visitor>
void VisitCrossings(std::span<const vec3> ring, const CutLine &line, Visitor visit)
{
	const vec2 direction = line.Direction(), inward = line.TowardsRemaining();
	// The walk begins with the closing edge, from the last corner to corner 0. An empty ring would
	// make this index wrap round.
	size_t edge = ring.size() - 1;
	vec2 from = ring[edge];
	float fromSide = glm::dot(from - line.start, inward);
	for(size_t i = 0; i < ring.size(); ++i) {
		const vec2 to = ring[i];
		const float toSide = glm::dot(to - line.start, inward);
		if((fromSide >= 0.f) != (toSide >= 0.f)) {
			// The sides differ in sign here, so the divisor is not 0. From side 3 to side -1 the
			// crossing lies 3/4 of the way.
			const vec2 place = from + (to - from) * (fromSide / (fromSide - toSide));
			visit(int(edge), place, glm::dot(place - line.start, direction), fromSide >= 0.f);
		}
		edge = i;
		from = to;
		fromSide = toSide;
	}
}

}

std::optional<LayerCutInfo> Slice(std::span<const vec3> ring, const CutLine &line, float reach)
{
	if(ring.size() < 3)
		return std::nullopt;
	struct Crossing {
		int edge;
		vec2 place;
		float along;
	};
	std::optional<Crossing> leave, comeBack;
	const float length = glm::distance(line.start, line.end);
	VisitCrossings(ring, line, [&](int edge, vec2 place, float along, bool leaves) {
		if(along < -reach || along > length + reach)
			return;
		std::optional<Crossing> &nearest = leaves ? leave : comeBack;
		const float end = leaves ? 0.f : length;
		if(!nearest || std::abs(along - end) < std::abs(nearest->along - end))
			nearest = {edge, place, along};
	});
	if(!leave || !comeBack)
		return std::nullopt;

	const int count = int(ring.size());
	LayerCutInfo cut;
	cut.cutStartIndex = (leave->edge + 1) % count;
	cut.cutEndIndex = comeBack->edge;
	cut.intersection1 = leave->place;
	cut.intersection2 = comeBack->place;
	cut.mainShapeTangled = leave->along >= comeBack->along;
	// Steps from the edge that comes back to the one that leaves. With 6 corners, coming back on 4
	// and leaving on 1 gives 3, so edges 5 and 0 belong to the part that stays.
	const int stays = (leave->edge - comeBack->edge + count) % count;
	VisitCrossings(ring, line, [&](int edge, vec2, float along, bool) {
		const bool isOnRemaining = (edge - comeBack->edge + count) % count < stays && edge != comeBack->edge;
		cut.mainShapeTangled |= isOnRemaining && along > leave->along && along < comeBack->along;
	});
	return cut;
}

std::vector<vec3> ToRing(std::span<const ShapePoint> outline)
{
	std::vector<vec3> ring;
	ring.reserve(outline.size());
	for(const ShapePoint &corner : outline)
		ring.emplace_back(corner.ToVector2(), 0.f);
	return ring;
}

double Area(std::span<const vec3> ring)
{
	// The unit square (0, 0), (0, 1), (1, 1), (1, 0) runs clockwise, sums to 2 and gives 1.
	double area = 0;
	for(size_t i = 0; i < ring.size(); ++i) {
		const vec3 &from = ring[i], &to = ring[i + 1 < ring.size() ? i + 1 : 0];
		area += double(to.x) * from.y - double(from.x) * to.y;
	}
	return area / 2;
}

bool LiesWithin(std::span<const vec3> ring, vec2 place)
{
	// Counts the edges to the right of the place; an odd count means inside. Level edges fail the
	// height test, which also keeps the divisor from being 0. The ring must have a corner.
	bool isInside = false;
	vec2 from = ring.back();
	for(vec2 to : ring) {
		if((from.y > place.y) != (to.y > place.y))
			isInside ^= place.x < from.x + (to.x - from.x) * (place.y - from.y) / (to.y - from.y);
		from = to;
	}
	return isInside;
}

std::optional<SelfCrossing> FindSelfCrossing(std::span<const vec3> ring)
{
	const size_t count = ring.size();
	vec2 place;
	// The first edge has the lower index, which Untangle needs to copy the loop between the two.
	for(size_t i = 0; i + 1 < count; ++i)
		for(size_t j = i + 1; j < count; ++j)
			if(Math::SegmentsIntersection(ring[i], ring[i + 1], ring[j], ring[j + 1 < count ? j + 1 : 0], place))
				return SelfCrossing{i, j, place};
	return std::nullopt;
}

void DrawBack(std::vector<vec3> &ring, size_t cutEdge)
{
	const size_t count = ring.size();
	// Counts corners from the end of the cut, so its own two ends are 0 and count - 1, which the
	// loop below does not move.
	const auto corner = [&](size_t i) -> vec3 & { return ring[(cutEdge + 1 + i) % count]; };
	const CutLine cut{corner(count - 1), corner(0)};
	const vec2 direction = cut.Direction(), inward = cut.TowardsRemaining();
	const float length = glm::distance(cut.start, cut.end);
	const auto side = [&](size_t i) { return glm::dot(vec2(corner(i)) - cut.start, inward) - DISTANCE_BEHIND_CUT; };
	const auto crossesCut = [&](size_t i, size_t j) {
		if((side(i) < 0.f) == (side(j) < 0.f))
			return false;
		const vec2 place = glm::mix(vec2(corner(i)), vec2(corner(j)), side(i) / (side(i) - side(j)));
		const float along = glm::dot(place - cut.start, direction);
		return along > 0.f && along < length;
	};
	for(size_t i = 1; i + 1 < count; ++i) {
		if(side(i) >= 0.f)
			continue;
		size_t end = i;
		while(end + 1 < count && side(end) < 0.f)
			++end;
		// Decided before a corner of the run moves, as crossesCut reads them. A run that touches
		// an end of the cut shows no change of side there and stays as it is.
		const bool reachesOver = crossesCut(i - 1, i) && crossesCut(end - 1, end);
		for(; i < end; ++i)
			if(reachesOver)
				corner(i) -= vec3(inward * side(i), 0.f);
	}
}

}
