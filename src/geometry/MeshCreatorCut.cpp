#include "geometry/MeshCreator.h"

#include <algorithm>
#include <cmath>

#include "core/Math.h"
#include "geometry/OutlineInset.h"

namespace {

// How far a cut face leans towards the piece that stays, for each unit of depth.
constexpr float CUT_SLOPE = .75f;
// How far beyond the ends of a slash a ring may still be cut: for the outline, of the slash's length; for the rings in
// front, of their depth.
constexpr float REACH_OF_LENGTH = .01f;
constexpr float SMALLEST_REACH = 1e-3f;
constexpr float REACH_OF_DEPTH = 2.5f;
// As far as a bevel reaches over the edge of a cut.
constexpr float BESIDE_CUT = .06f;
constexpr float DISTANCE_BEHIND_CUT = 1e-3f;
// A leaning cut shifts the front that far beside the back, most of all at pointed corners.
constexpr float LARGEST_SHIFT = .4f;
constexpr float NARROWEST_BEVEL = .1f; // of a whole one

// The corners of a ring that go to one piece, one after another around the ring's end. A cut opens the ring; the
// piece's own ring then begins with its start and closes with its end.
struct Run {
	int first = 0;
	int count = 0;
	int ringSize = 0;
	bool isCut = false;
	vec2 start{0.f};
	vec2 end{0.f};

	int LastPlace() const { return count + 1; }
	// The corner's place in the piece's own ring.
	int Place(int corner) const { return isCut ? 1 + (corner - first + ringSize) % ringSize : corner; }
};

Run RemainingRun(const LayerCutInfo &cut, int ringSize)
{
	const int first = (cut.cutEndIndex + 1) % ringSize;
	return {
		first, (cut.cutStartIndex - first + ringSize) % ringSize, ringSize, true, cut.intersection2, cut.intersection1};
}

Run RemovedRun(const LayerCutInfo &cut, int ringSize)
{
	const int count = (cut.cutEndIndex - cut.cutStartIndex + ringSize) % ringSize + 1;
	return {cut.cutStartIndex, count, ringSize, true, cut.intersection1, cut.intersection2};
}

// Rims lean inwards, so that of a corner just beside the cut may reach over it. Draw it back behind the cut, which
// closes the ring from its last point to the first.
void DrawBack(std::vector<vec3> &ring)
{
	const CutLine cut{ring.back(), ring.front()};
	const vec2 direction = cut.Direction(), inward = cut.TowardsRemaining();
	const float length = glm::distance(cut.start, cut.end);
	auto side = [&](size_t i) { return glm::dot(vec2(ring[i]) - cut.start, inward); };
	auto crossesCut = [&](size_t i, size_t j) {
		const vec2 place = glm::mix(vec2(ring[i]), vec2(ring[j]), side(i) / (side(i) - side(j)));
		const float along = glm::dot(place - cut.start, direction);
		return along > 0.f && along < length;
	};
	for(size_t i = 1; i + 1 < ring.size(); ++i) {
		if(side(i) >= 0.f)
			continue;
		size_t end = i;
		while(end + 1 < ring.size() && side(end) < 0.f)
			++end;
		const bool reachesOver = crossesCut(i - 1, i) && crossesCut(end - 1, end);
		for(; i < end; ++i)
			if(reachesOver)
				ring[i] += vec3(inward * (DISTANCE_BEHIND_CUT - side(i)), 0.f);
	}
}

std::vector<vec3> TakeRing(const std::vector<vec3> &ring, const Run &run)
{
	if(!run.isCut)
		return run.count ? ring : std::vector<vec3>();
	const float z = ring.front().z;
	std::vector<vec3> taken;
	taken.reserve(run.count + 2);
	taken.emplace_back(run.start, z);
	for(int i = 0; i < run.count; ++i)
		taken.push_back(ring[(run.first + i) % run.ringSize]);
	taken.emplace_back(run.end, z);
	DrawBack(taken);
	return taken;
}

// The edges at a run, from the first to the last. They count on beyond the end of their ring.
struct Span {
	int first = 0;
	int last = 0;
};

Span FindSpan(const std::vector<MCEdge> &edges, int MCEdge::*corner, const Run &run)
{
	const int count = int(edges.size()), lastCorner = (run.first + run.count - 1) % run.ringSize;
	Span span;
	for(int i = 0; i < count; ++i) {
		const int here = edges[i].*corner;
		if(here == run.first && edges[i ? i - 1 : count - 1].*corner != here)
			span.first = i;
		if(here == lastCorner && edges[i + 1 < count ? i + 1 : 0].*corner != here)
			span.last = i;
	}
	if(span.last < span.first)
		span.last += count;
	return span;
}

// The edges of a piece between two rings that are both cut. The cuts seldom open the rings at the same edge, so edges
// that lost the corner at one side end where that ring is cut.
std::vector<MCEdge> TakeEdges(const std::vector<MCEdge> &edges, const Run &lower, const Run &higher)
{
	const int count = int(edges.size());
	const Span atLower = FindSpan(edges, &MCEdge::v1, lower);
	Span atHigher = FindSpan(edges, &MCEdge::v2, higher);
	// Both runs lie side by side; count them on the same turn around the ring.
	const int apart = atHigher.first + atHigher.last - atLower.first - atLower.last;
	const int turn = apart > count ? -count : apart < -count ? count : 0;
	atHigher = {atHigher.first + turn, atHigher.last + turn};

	auto place = [](const Run &run, const Span &span, int i, int corner) {
		return i < span.first ? 0 : i > span.last ? run.LastPlace() : run.Place(corner);
	};
	const int first = std::min(atLower.first, atHigher.first), last = std::max(atLower.last, atHigher.last);
	std::vector<MCEdge> taken;
	taken.reserve(last - first + 3);
	taken.push_back({0, 0, edges[(first - 1 + 2 * count) % count].cut});
	for(int i = first; i <= last; ++i) {
		const MCEdge &edge = edges[(i + count) % count];
		taken.push_back({place(lower, atLower, i, edge.v1), place(higher, atHigher, i, edge.v2), edge.cut});
	}
	taken.push_back({lower.LastPlace(), higher.LastPlace(), true});
	return taken;
}

// The edges of a piece that keeps the whole higher ring, which the cut missed. The cut face reaches up to
// it from both ends of the cut.
std::vector<MCEdge> TakeEdgesToWholeRing(const std::vector<MCEdge> &edges, const Run &lower)
{
	const int count = int(edges.size());
	const Span atLower = FindSpan(edges, &MCEdge::v1, lower);
	const int last = atLower.first + count - 1, middle = (atLower.last + 1 + last) / 2;
	std::vector<MCEdge> taken;
	taken.reserve(count + 1);
	for(int i = atLower.first; i <= last; ++i) {
		const MCEdge &edge = edges[i % count];
		if(i <= atLower.last) {
			taken.push_back({lower.Place(edge.v1), edge.v2, edge.cut});
			continue;
		}
		if(i <= middle)
			taken.push_back({lower.LastPlace(), edge.v2, true});
		if(i >= middle)
			taken.push_back({0, edge.v2, i < last || edge.cut});
	}
	return taken;
}

bool LiesOver(std::span<const vec3> ring, vec2 place)
{
	bool isInside = false;
	vec2 from = ring.back();
	for(vec2 to : ring) {
		if((from.y > place.y) != (to.y > place.y))
			isInside ^= place.x < from.x + (to.x - from.x) * (place.y - from.y) / (to.y - from.y);
		from = to;
	}
	return isInside;
}

float Area(std::span<const vec3> ring)
{
	if(ring.empty())
		return 0.f;
	float area = 0.f;
	vec3 before = ring.back();
	for(const vec3 &point : ring) {
		area += point.x * before.y - before.x * point.y;
		before = point;
	}
	return area * .5f;
}

MeshSnapShot TakePiece(const MeshSnapShot &slab, const std::array<Run, 3> &runs, float upperZ)
{
	MeshSnapShot piece;
	piece.vertices[SubLayer] = TakeRing(slab.vertices[SubLayer], runs[SubLayer]);
	for(int layer : {UpperLayer, SupperLayer}) {
		const Run &lower = runs[layer - 1], &higher = runs[layer];
		std::vector<vec3> ring = TakeRing(slab.vertices[layer], higher);
		// A ring that has turned inside out marks a piece too thin to reach up to it.
		if(Area(ring) <= 0.f)
			break;
		const std::vector<MCEdge> &edges = slab.edges[layer - 1];
		piece.vertices[layer] = std::move(ring);
		piece.edges[layer - 1] = !lower.isCut   ? edges
								 : higher.isCut ? TakeEdges(edges, lower, higher)
												: TakeEdgesToWholeRing(edges, lower);
	}
	if(piece.vertices[UpperLayer].empty()) {
		const int count = int(piece.vertices[SubLayer].size());
		for(int i = 0; i < count; ++i) {
			piece.vertices[UpperLayer].emplace_back(vec2(piece.vertices[SubLayer][i]), upperZ);
			piece.edges[0].push_back({i, i, i == count - 1});
		}
	}
	return piece;
}

bool CrossesItself(std::span<const vec3> ring)
{
	const size_t count = ring.size();
	vec2 crossing;
	for(size_t i = 0; i < count; ++i)
		for(size_t j = i + 1; j < count; ++j)
			if(Math::SegmentsIntersection(ring[i], ring[(i + 1) % count], ring[j], ring[(j + 1) % count], crossing))
				return true;
	return false;
}

// Whether a piece has got none of the front that belongs to the other one. What one has too much, the other lacks.
bool FrontFits(const MeshSnapShot &piece)
{
	const std::vector<vec3> &back = piece.vertices[SubLayer];
	const std::vector<vec3> &front = piece.vertices[piece.vertices[SupperLayer].empty() ? UpperLayer : SupperLayer];
	return !CrossesItself(front) && std::ranges::all_of(front, [&](vec2 place) {
		if(LiesOver(back, place))
			return true;
		vec2 from = back.back();
		for(vec2 to : back) {
			if(glm::distance(Math::ClosestPointToPointOnLine(place, from, to), place) < LARGEST_SHIFT)
				return true;
			from = to;
		}
		return false;
	});
}

// Build the rings in front of a piece's back anew, with a narrower bevel where the piece is too narrow for a whole one.
void RebuildFront(MeshSnapShot &piece, const MeshCreatorSettings &settings)
{
	const std::vector<vec3> &back = piece.vertices[SubLayer];
	const std::vector<vec2> outline(back.begin(), back.end());
	const auto inset = [&](float width, float depth) {
		std::vector<vec3> ring;
		for(vec2 corner : InsetOutline(outline, width))
			ring.emplace_back(corner, -depth);
		return ring;
	};
	std::vector<vec3> &upper = piece.vertices[UpperLayer], &front = piece.vertices[SupperLayer];
	for(float share = 1.f;; share = share > NARROWEST_BEVEL ? share * .5f : 0.f) {
		upper = inset(settings.upperInset * share, settings.upperHeight);
		front = inset((settings.upperInset + settings.bevelInset) * share, settings.upperHeight + settings.bevelHeight);
		if(share == 0.f || (Area(front) > 0.f && !CrossesItself(front)))
			break;
	}

	std::vector<MCEdge> edges(back.size());
	for(const MCEdge &edge : piece.edges[0])
		edges[edge.v1] = {edge.v1, edge.v1, edge.cut};
	piece.edges = {edges, edges};
}

std::optional<LayerCutInfo> SliceOutline(const std::vector<vec3> &ring, const CutLine &line)
{
	const float reach = glm::distance(line.start, line.end) * REACH_OF_LENGTH;
	const std::optional<LayerCutInfo> cut = MeshCreatorHelper::Slice(ring, line, std::max(reach, SMALLEST_REACH));
	return cut && !cut->mainShapeTangled ? cut : std::nullopt;
}

// Divides a slab ring by ring. The cut of the outline decides; the rings in front of it follow.
class SlabDivision {
public:
	SlabDivision(const MeshSnapShot &slab, const CutLine &line, const LayerCutInfo &outlineCut, float slope)
		: slab(slab), line(line)
	{
		Divide(SubLayer, outlineCut);
		FindSides();
		for(ShapeLayer layer : {UpperLayer, SupperLayer}) {
			const std::optional<LayerCutInfo> cut = Slice(layer, slope);
			if(!cut) {
				isClean = false;
				LeaveWhole(layer);
				break;
			}
			isClean &= !cut->mainShapeTangled && !cut->misplaced;
			Divide(layer, *cut);
		}
	}

	std::array<Run, 3> remaining, removed; // by ShapeLayer
	bool isClean = true;                   // all rings are cut, and each corner comes to its own piece

private:
	void Divide(int layer, const LayerCutInfo &cut)
	{
		const int size = int(slab.vertices[layer].size());
		remaining[layer] = RemainingRun(cut, size);
		removed[layer] = RemovedRun(cut, size);
	}

	// One piece is so thin that it does not reach up to this ring; all in front of here stays with the other.
	void LeaveWhole(int layer)
	{
		const std::vector<vec3> &outline = slab.vertices[SubLayer];
		const bool stays = Area(TakeRing(outline, remaining[SubLayer])) > Area(TakeRing(outline, removed[SubLayer]));
		for(; layer <= SupperLayer; ++layer)
			(stays ? remaining : removed)[layer].count = int(slab.vertices[layer].size());
	}

	std::optional<LayerCutInfo> Slice(ShapeLayer layer, float slope) const
	{
		const std::vector<vec3> &ring = slab.vertices[layer];
		if(ring.empty())
			return std::nullopt;
		const float depth = -ring.front().z, reach = depth * REACH_OF_DEPTH;
		const vec2 direction = line.Direction(), inward = line.TowardsRemaining();
		const float length = glm::distance(line.start, line.end);
		// Where the face leans, corners beside the cut may come to either piece.
		std::vector<CutSide> known = sides[layer];
		for(size_t i = 0; i < ring.size(); ++i) {
			const vec2 way = vec2(ring[i]) - line.start;
			const float along = glm::dot(way, direction), aside = glm::dot(way, inward);
			if(along > -reach && along < length + reach && aside > -BESIDE_CUT && aside < depth * slope + BESIDE_CUT)
				known[i] = CutSide::Unknown;
		}
		return MeshCreatorHelper::Slice(ring, line.Moved(inward * depth * slope), reach, known);
	}

	// A corner in front belongs to the piece over whose back it lies. Those over the very edge, and those that reach
	// over it, go with the corners of the back to which they are joined.
	void FindSides()
	{
		const std::vector<vec3> &outline = slab.vertices[SubLayer];
		const std::vector<vec3> staying = TakeRing(outline, remaining[SubLayer]);
		const std::vector<vec3> leaving = TakeRing(outline, removed[SubLayer]);
		sides[SubLayer].assign(outline.size(), CutSide::Remaining);
		for(int i = 0; i < removed[SubLayer].count; ++i)
			sides[SubLayer][(removed[SubLayer].first + i) % outline.size()] = CutSide::Removed;
		for(int layer : {UpperLayer, SupperLayer}) {
			const std::vector<vec3> &ring = slab.vertices[layer];
			std::vector<CutSide> &own = sides[layer];
			std::vector<bool> isJoined(ring.size());
			own.resize(ring.size());
			for(const MCEdge &edge : slab.edges[layer - 1]) {
				const CutSide below = sides[layer - 1][edge.v1];
				own[edge.v2] = isJoined[edge.v2] && own[edge.v2] != below ? CutSide::Unknown : below;
				isJoined[edge.v2] = true;
			}
			for(size_t i = 0; i < ring.size(); ++i) {
				const bool isOverStaying = LiesOver(staying, ring[i]);
				if(isOverStaying != LiesOver(leaving, ring[i]))
					own[i] = isOverStaying ? CutSide::Remaining : CutSide::Removed;
			}
		}
	}

	const MeshSnapShot &slab;
	const CutLine &line;
	std::array<std::vector<CutSide>, 3> sides; // of the corners, by ShapeLayer
};

}

bool MeshCreator::DoesAllowCut(const CutLine &line) const
{
	return SliceOutline(rings.vertices[SubLayer], line).has_value();
}

bool MeshCreator::Cut(const CutLine &line)
{
	removed.reset();
	const std::optional<LayerCutInfo> outlineCut = SliceOutline(rings.vertices[SubLayer], line);
	if(!outlineCut)
		return false;
	MeshSnapShot remaining;
	const auto divide = [&](float slope) {
		const SlabDivision division(rings, line, *outlineCut, slope);
		removed = TakePiece(rings, division.removed, -Depth(UpperLayer));
		remaining = TakePiece(rings, division.remaining, -Depth(UpperLayer));
		return division.isClean;
	};
	const auto fits = [&] { return FrontFits(*removed) && FrontFits(remaining); };
	// The face of the cut leans if all rings can follow; else it is upright. Where a cut runs along edges or through
	// notches, it may part the front in more places than the outline. No ring can be cut like that.
	if(!divide(CUT_SLOPE) || !fits()) {
		divide(0.f);
		if(!fits())
			for(MeshSnapShot *piece : {&*removed, &remaining})
				RebuildFront(*piece, settings);
	}
	rings = std::move(remaining);
	BuildFacesOverVertices();
	return true;
}
