#include "geometry/MeshCreator.h"

#include <algorithm>
#include <cmath>

#include "core/Math.h"
#include "geometry/PlainSlab.h"

using namespace MeshCreatorHelper;

namespace {

// How far a cut face leans towards the piece that stays, for each unit of depth.
constexpr float CUT_SLOPE = .75f;
// How far beyond the ends of a slash a ring may still be cut: for the outline, of the slash's length; for the rings in
// front, of their depth.
constexpr float REACH_OF_LENGTH = .01f;
constexpr float SMALLEST_REACH = 1e-3f;
constexpr float REACH_OF_DEPTH = 2.5f;
// How much the back of a slab may differ from its outline, whose corners are bevelled.
constexpr float BEVELLED_AREA = .05f;
constexpr float BEVELLED_EDGE = .06f;
// A leaning cut shifts the front that far beside the back, most of all where it ends in a pointed corner.
constexpr float LARGEST_SHIFT = .25f, LARGEST_SHIFT_OF_ENDS = .4f;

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
	DrawBack(taken, taken.size() - 1);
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

MeshSnapShot TakePiece(const MeshSnapShot &slab, const std::array<Run, 3> &runs, float upperZ)
{
	MeshSnapShot piece;
	piece.vertices[SubLayer] = TakeRing(slab.vertices[SubLayer], runs[SubLayer]);
	for(int layer : {UpperLayer, SupperLayer}) {
		const Run &lower = runs[layer - 1], &higher = runs[layer];
		std::vector<vec3> ring = TakeRing(slab.vertices[layer], higher);
		// A ring that has turned inside out marks a piece too thin to reach up to it.
		if(Area(ring) <= 0)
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

// Whether all places lie within a ring or near its edge.
bool LieOver(std::span<const vec3> ring, std::span<const vec3> places, float distance)
{
	size_t edge = 0;
	const auto isNearEdge = [&](vec2 place) {
		// The places run along the ring, so most lie near the same edge as the one before.
		for(size_t i = 0; i < ring.size(); ++i) {
			const size_t next = edge + 1 < ring.size() ? edge + 1 : 0;
			if(glm::distance(Math::ClosestPointToPointOnLine(place, ring[edge], ring[next]), place) < distance)
				return true;
			edge = next;
		}
		return false;
	};
	return std::ranges::all_of(places, [&](vec2 place) { return isNearEdge(place) || LiesWithin(ring, place); });
}

// Whether a ring in front lies over the back. Where it was cut, it begins and ends. Other corners that lie far beside
// the back belong to the other piece: there, the leaning cut has passed a notch.
bool LiesInFront(std::span<const vec3> back, std::span<const vec3> ring)
{
	return ring.empty() || (LieOver(back, ring.subspan(1, ring.size() - 2), LARGEST_SHIFT) &&
							   LieOver(back, ring.first(1), LARGEST_SHIFT_OF_ENDS) &&
							   LieOver(back, ring.last(1), LARGEST_SHIFT_OF_ENDS));
}

// Whether a piece shows its outline, and has got no part of the rings in front that belongs to the other piece. What
// one has too much, the other lacks.
bool Fits(const MeshSnapShot &piece, const std::vector<ShapePoint> &outlinePoints)
{
	const std::vector<vec3> outline = ToRing(outlinePoints);
	const auto &[back, upper, front] = piece.vertices;
	const double area = Area(back);
	return area > 0 && std::abs(area - Area(outline)) < BEVELLED_AREA && LieOver(outline, back, BEVELLED_EDGE) &&
		   LiesInFront(back, upper) && LiesInFront(back, front) && !FindSelfCrossing(front.empty() ? upper : front);
}

std::optional<LayerCutInfo> SliceOutline(const std::vector<vec3> &ring, const CutLine &line)
{
	const float reach = glm::distance(line.start, line.end) * REACH_OF_LENGTH;
	const std::optional<LayerCutInfo> cut = Slice(ring, line, std::max(reach, SMALLEST_REACH));
	return cut && !cut->mainShapeTangled ? cut : std::nullopt;
}

// Divides a slab ring by ring. The cut of the outline decides; the rings in front of it follow.
class SlabDivision {
public:
	SlabDivision(const MeshSnapShot &slab, const CutLine &line, const LayerCutInfo &outlineCut, float slope)
		: slab(slab), line(line)
	{
		Divide(SubLayer, outlineCut);
		for(ShapeLayer layer : {UpperLayer, SupperLayer}) {
			const std::optional<LayerCutInfo> cut = CutRing(layer, slope);
			if(!cut) {
				isClean = false;
				LeaveWhole(layer);
				break;
			}
			isClean &= !cut->mainShapeTangled;
			Divide(layer, *cut);
		}
	}

	std::array<Run, 3> remaining, removed; // by ShapeLayer
	bool isClean = true;                   // all rings are cut, and what stays does not reach over the cut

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

	std::optional<LayerCutInfo> CutRing(ShapeLayer layer, float slope) const
	{
		const std::vector<vec3> &ring = slab.vertices[layer];
		if(ring.empty())
			return std::nullopt;
		const float depth = -ring.front().z;
		return Slice(ring, line.Moved(line.TowardsRemaining() * depth * slope), depth * REACH_OF_DEPTH);
	}

	const MeshSnapShot &slab;
	const CutLine &line;
};

}

bool MeshCreator::DoesAllowCut(const CutLine &line) const
{
	return SliceOutline(rings.vertices[SubLayer], line).has_value();
}

bool MeshCreator::Cut(const ShapeOutline::Slices &slices, bool firstStays)
{
	removed.reset();
	const CutLine line = slices.Cut(firstStays);
	const std::optional<LayerCutInfo> outlineCut = SliceOutline(rings.vertices[SubLayer], line);
	if(!outlineCut)
		return false;
	const std::vector<ShapePoint> &remainingOutline = firstStays ? slices.first : slices.second;
	const std::vector<ShapePoint> &removedOutline = firstStays ? slices.second : slices.first;
	MeshSnapShot remaining;
	const auto divide = [&](float slope) {
		const SlabDivision division(rings, line, *outlineCut, slope);
		removed = TakePiece(rings, division.removed, -Depth(UpperLayer));
		remaining = TakePiece(rings, division.remaining, -Depth(UpperLayer));
		return division.isClean;
	};
	const auto fits = [&] { return Fits(remaining, remainingOutline) && Fits(*removed, removedOutline); };
	// The face of the cut leans if all rings can follow; else it is upright. Where a cut runs along edges, through
	// notches or beside the slab, it may part the rings in more places than the outline, and no ring can follow; then
	// the outlines have to do.
	if(!divide(CUT_SLOPE) || !fits()) {
		divide(0.f);
		if(!fits()) {
			removed = BuildPlainSlab(removedOutline, settings);
			remaining = BuildPlainSlab(remainingOutline, settings);
		}
	}
	rings = std::move(remaining);
	BuildFacesOverVertices();
	return true;
}
