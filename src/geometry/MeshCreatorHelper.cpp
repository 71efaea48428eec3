#include "geometry/MeshCreatorHelper.h"

#include <cmath>

namespace MeshCreatorHelper {

namespace {

// Calls visit(edge, place, along, leaves) for each edge of the ring that crosses the endless line: along is the
// distance of the crossing from the start of the line, leaves tells that the ring leaves the part that stays there. A
// corner on the line counts as staying, so no crossing is missed or found twice.
template<class Visitor>
void VisitCrossings(std::span<const vec3> ring, const CutLine &line, Visitor visit)
{
	const vec2 direction = line.Direction(), inward = line.TowardsRemaining();
	size_t edge = ring.size() - 1;
	vec2 from = ring[edge];
	float fromSide = glm::dot(from - line.start, inward);
	for(size_t i = 0; i < ring.size(); ++i) {
		const vec2 to = ring[i];
		const float toSide = glm::dot(to - line.start, inward);
		if((fromSide >= 0.f) != (toSide >= 0.f)) {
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
	const float length = glm::distance(line.start, line.end);
	struct End {
		float target;
		int edge = -1;
		vec2 place{0.f};
		float along = 0.f;
	} leave{0.f}, comeBack{length};
	VisitCrossings(ring, line, [&](int edge, vec2 place, float along, bool leaves) {
		End &end = leaves ? leave : comeBack;
		if(along < -reach || along > length + reach)
			return;
		if(end.edge < 0 || std::abs(along - end.target) < std::abs(end.along - end.target))
			end = {end.target, edge, place, along};
	});
	if(leave.edge < 0 || comeBack.edge < 0)
		return std::nullopt;

	LayerCutInfo cut;
	const int count = int(ring.size());
	cut.cutStartIndex = (leave.edge + 1) % count;
	cut.cutEndIndex = comeBack.edge;
	cut.intersection1 = leave.place;
	cut.intersection2 = comeBack.place;
	cut.mainShapeTangled = leave.along >= comeBack.along;
	const int stays = (leave.edge - comeBack.edge + count) % count;
	VisitCrossings(ring, line, [&](int edge, vec2, float along, bool) {
		const bool isOnRemaining = (edge - comeBack.edge + count) % count < stays && edge != comeBack.edge;
		cut.mainShapeTangled |= isOnRemaining && along > leave.along && along < comeBack.along;
	});
	return cut;
}

}
