#include "board/bosses/BossIronCoreAction.h"

#include <algorithm>

#include "board/IronEdge.h"
#include "engine/base/Random.h"
#include "shape/BoundaryShape.h"

namespace {

// Shorter edges are not worth the iron.
constexpr float MIN_SELECTABLE_LENGTH = .25f;
// Of the board's way round.
constexpr float MOST_IRON = .75f;
// An edge that has iron on one side is taken only if it and that side are shorter than this.
constexpr float SHORT_SHARE = .2f;

struct ShapeEdgePoint {
	int index;
	float length;
};

int GetRandomBigEdgePoint(std::vector<ShapeEdgePoint> edges, float preference)
{
	const auto [shortest, longest] = std::ranges::minmax(edges, {}, &ShapeEdgePoint::length);
	const float least = std::min(glm::mix(shortest.length, longest.length, preference), longest.length);
	if(edges.size() > 2)
		std::erase_if(edges, [least](const ShapeEdgePoint &edge) { return edge.length < least; });
	return edges[Random::Range(0, int(edges.size()))].index;
}

// Whether a slash still gets through with iron on that edge, too: from one free edge to another one that does not lie
// in line with it.
bool LeavesAWay(const std::vector<ShapePoint> &points, size_t armoured)
{
	std::optional<vec2> first;
	for(size_t i = 0; i < points.size(); ++i) {
		if(i == armoured || points[i].type == ShapePointType::Iron)
			continue;
		const vec2 way = points[(i + 1) % points.size()].ToVector2() - points[i].ToVector2();
		if(glm::length(way) < MIN_SELECTABLE_LENGTH)
			continue;
		const vec2 direction = glm::normalize(way);
		if(first && glm::dot(*first, direction) < .98f)
			return true;
		first = first.value_or(direction);
	}
	return false;
}

}

bool BossIronCoreAction::CanAddIronEdge(const BossArena &arena, bool onlyUntouched) const
{
	return arena.hasBoard() &&
		   FindBestShapePointIndex(arena.boundaryShape().Outline().points, onlyUntouched).has_value();
}

bool BossIronCoreAction::AddIronEdge(BossArena &arena, bool onlyUntouched) const
{
	if(!arena.hasBoard())
		return false;
	const auto corner = FindBestShapePointIndex(arena.boundaryShape().Outline().points, onlyUntouched);
	IronEdge *edge = corner ? arena.AddIronEdge(*corner) : nullptr;
	if(edge)
		edge->ShowWithElectricityAnim();
	return edge;
}

std::optional<int> BossIronCoreAction::FindBestShapePointIndex(
	const std::vector<ShapePoint> &points, bool onlyUntouched) const
{
	const size_t count = points.size();
	std::vector<float> lengths(count);
	float round = 0.f, iron = 0.f;
	for(size_t i = 0; i < count; ++i) {
		lengths[i] = ShapePoint::Distance(points[i], points[(i + 1) % count]);
		round += lengths[i];
		if(points[i].type == ShapePointType::Iron)
			iron += lengths[i];
	}
	if(iron > round * MOST_IRON)
		return std::nullopt;

	const auto isIron = [&](size_t edge) { return points[edge].type == ShapePointType::Iron; };
	// Edges between two long free ones, and short ones that extend the iron beside them.
	std::vector<ShapeEdgePoint> big, near;
	size_t previous = count - 1;
	for(size_t i = 0; i < count; ++i) {
		const size_t next = (i + 1) % count;
		// An edge that is hardly there is no neighbour either.
		const float length = lengths[i];
		const bool isOpen = !isIron(i) && !(onlyUntouched && points[i].cut != 0) && !(isIron(next) && isIron(previous));
		if(isOpen && length < MIN_SELECTABLE_LENGTH)
			continue;
		const size_t before = std::exchange(previous, i);
		if(!isOpen || !LeavesAWay(points, i))
			continue;
		const bool isFreeBefore = lengths[before] > minNearEdgeLength, isFreeAfter = lengths[next] > minNearEdgeLength;
		const auto isShortWith = [&](size_t neighbour) { return length + lengths[neighbour] < round * SHORT_SHARE; };
		if(!isIron(before) && !isIron(next) && isFreeBefore && isFreeAfter)
			big.push_back({int(i), length});
		else if((!isIron(next) && isFreeAfter && isShortWith(before)) ||
				(!isIron(before) && isFreeBefore && isShortWith(next)))
			near.push_back({int(i), length});
	}
	if(big.empty() && near.empty())
		return std::nullopt;
	return GetRandomBigEdgePoint(big.empty() ? near : big, bigEdgeSelectRatio);
}
