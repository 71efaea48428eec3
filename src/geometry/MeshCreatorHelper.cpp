#include "geometry/MeshCreatorHelper.h"

#include <algorithm>
#include <cmath>
#include <utility>
#include <vector>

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

// Counts the misplaced corners of a ring of which some are removed.
class Misplaced {
public:
	explicit Misplaced(std::span<const CutSide> sides) : sums(sides.size() + 1)
	{
		for(size_t i = 0; i < sides.size(); ++i)
			sums[i + 1] = {
				sums[i].remaining + (sides[i] == CutSide::Remaining), sums[i].removed + (sides[i] == CutSide::Removed)};
	}

	// When these are removed, and the others stay.
	int Count(int first, int count) const
	{
		if(sums.size() == 1)
			return 0;
		const int size = int(sums.size()) - 1, end = first + count;
		Sum gone = end <= size ? sums[end] - sums[first] : sums[size] - sums[first] + sums[end - size];
		return gone.remaining + sums.back().removed - gone.removed;
	}
	// When all go to the same piece.
	int CountWhole() const { return std::min(sums.back().remaining, sums.back().removed); }

private:
	struct Sum {
		int remaining = 0;
		int removed = 0;

		Sum operator+(Sum other) const { return {remaining + other.remaining, removed + other.removed}; }
		Sum operator-(Sum other) const { return {remaining - other.remaining, removed - other.removed}; }
	};
	std::vector<Sum> sums; // of the corners before each
};

}

std::optional<LayerCutInfo> Slice(
	std::span<const vec3> ring, const CutLine &line, float reach, std::span<const CutSide> sides)
{
	if(ring.size() < 3)
		return std::nullopt;
	struct Crossing {
		int edge;
		vec2 place;
		float along;
	};
	std::vector<Crossing> leaving, comingBack;
	const float length = glm::distance(line.start, line.end);
	VisitCrossings(ring, line, [&](int edge, vec2 place, float along, bool leaves) {
		if(along >= -reach && along <= length + reach)
			(leaves ? leaving : comingBack).push_back({edge, place, along});
	});

	const int count = int(ring.size());
	const Misplaced misplaced(sides);
	std::pair best(misplaced.CountWhole(), INFINITY);
	Crossing leave{}, comeBack{};
	for(const Crossing &first : leaving)
		for(const Crossing &last : comingBack) {
			const int removed = (last.edge - first.edge + count) % count;
			const std::pair cost(misplaced.Count((first.edge + 1) % count, removed),
				std::abs(first.along) + std::abs(last.along - length));
			if(cost < best) {
				best = cost;
				leave = first;
				comeBack = last;
			}
		}
	if(best.second == INFINITY)
		return std::nullopt;

	LayerCutInfo cut;
	cut.cutStartIndex = (leave.edge + 1) % count;
	cut.cutEndIndex = comeBack.edge;
	cut.intersection1 = leave.place;
	cut.intersection2 = comeBack.place;
	cut.misplaced = best.first;
	cut.mainShapeTangled = leave.along >= comeBack.along;
	const int stays = (leave.edge - comeBack.edge + count) % count;
	VisitCrossings(ring, line, [&](int edge, vec2, float along, bool) {
		const bool isOnRemaining = (edge - comeBack.edge + count) % count < stays && edge != comeBack.edge;
		cut.mainShapeTangled |= isOnRemaining && along > leave.along && along < comeBack.along;
	});
	return cut;
}

}
