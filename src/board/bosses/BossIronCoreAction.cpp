#include "board/bosses/BossIronCoreAction.h"

#include <algorithm>

#include "board/IronEdge.h"
#include "core/Math.h"
#include "engine/base/Random.h"
#include "shape/BoundaryShape.h"

namespace {

// Shorter edges are not worth the iron.
constexpr float MIN_SELECTABLE_LENGTH = .25f;
// What a player needs for a slash: room beside the board to begin, room beside iron, and a piece to gain.
constexpr float RUN_UP = .5f, IRON_CLEARANCE = .3f, WORTHWHILE_PIECE = .4f;
// Of the board's way round.
constexpr float MOST_IRON = .75f;
// An edge that has iron on one side is taken only if it and that side are shorter than this.
constexpr float SHORT_SHARE = .2f;

struct ShapeEdgePoint {
	int index;
	float length;
};

// Takes an edge out of the list.
int TakeRandomBigEdge(std::vector<ShapeEdgePoint> &edges, float preference)
{
	const auto [shortest, longest] = std::ranges::minmax(edges, {}, &ShapeEdgePoint::length);
	const float least =
		edges.size() > 2 ? std::min(glm::mix(shortest.length, longest.length, preference), longest.length) : 0.f;
	const auto chosen = std::ranges::partition(edges, [least](auto &edge) { return edge.length < least; });
	const auto taken = chosen.begin() + Random::Range(0, int(chosen.size()));
	const int index = taken->index;
	edges.erase(taken);
	return index;
}

// Whether a slash from here to there, drawn with an easy hand, takes off a piece worth the trouble and meets no iron.
bool IsWay(const ShapeOutline &board, vec2 from, vec2 to)
{
	const vec2 beyond = glm::normalize(to - from) * RUN_UP;
	const auto crossings = board.GetSegmentIntersectionPoints(from - beyond, to + beyond);
	if(crossings.size() != 2 || !board.RunsThrough(crossings[0], crossings[1]))
		return false;
	for(size_t i = 0; i < board.points.size(); ++i)
		if(board.points[i].type == ShapePointType::Iron)
			for(const ShapePoint &end : {board.points[i], board.points[(i + 1) % board.points.size()]})
				if(Math::CircleCollidesSegment(end.ToVector2(), IRON_CLEARANCE, from, to))
					return false;
	const auto slices = board.GetSlices(crossings[0], crossings[1]);
	return slices && std::min(Math::ShapeArea(slices->first), Math::ShapeArea(slices->second)) > WORTHWHILE_PIECE;
}

// Whether the player can still cut the board with iron on that edge, too.
bool LeavesAWay(ShapeOutline board, int armoured)
{
	board.points[armoured].type = ShapePointType::Iron;
	std::vector<vec2> places;
	for(size_t i = 0; i < board.points.size(); ++i) {
		const vec2 from = board.points[i].ToVector2(), to = board.points[(i + 1) % board.points.size()].ToVector2();
		if(board.points[i].type != ShapePointType::Iron && glm::distance(from, to) > MIN_SELECTABLE_LENGTH)
			for(float share : {.2f, .5f, .8f})
				places.push_back(glm::mix(from, to, share));
	}
	for(size_t i = 0; i < places.size(); ++i)
		for(size_t k = i + 1; k < places.size(); ++k)
			if(IsWay(board, places[i], places[k]))
				return true;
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
		if(!isOpen)
			continue;
		const bool isFreeBefore = lengths[before] > minNearEdgeLength, isFreeAfter = lengths[next] > minNearEdgeLength;
		const auto isShortWith = [&](size_t neighbour) { return length + lengths[neighbour] < round * SHORT_SHARE; };
		if(!isIron(before) && !isIron(next) && isFreeBefore && isFreeAfter)
			big.push_back({int(i), length});
		else if((!isIron(next) && isFreeAfter && isShortWith(before)) ||
				(!isIron(before) && isFreeBefore && isShortWith(next)))
			near.push_back({int(i), length});
	}
	for(auto *edges = big.empty() ? &near : &big; !edges->empty();)
		if(const int chosen = TakeRandomBigEdge(*edges, bigEdgeSelectRatio); LeavesAWay(ShapeOutline(points), chosen))
			return chosen;
	return std::nullopt;
}
