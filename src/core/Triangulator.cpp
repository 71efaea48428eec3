#include "core/Triangulator.h"

#include <algorithm>

namespace {

// Cuts off one corner ("ear") after another until a triangle is left. A corner may go when no other point lies in its
// triangle; only points at corners that bend inwards can, so just these are looked through.
class EarCutter {
public:
	EarCutter(std::span<const vec3> points, std::vector<uint32_t> &triangles);

	void Cut();

private:
	// How readily a corner is cut off. The later steps are for outlines that touch or cross themselves.
	enum class Step { Ear, Flat, Pointed, Any };

	// Twice the area of the triangle, positive when it runs clockwise.
	double Turn(uint32_t a, uint32_t b, uint32_t c) const;
	bool MayCut(uint32_t corner, Step step) const;
	bool IsEmpty(uint32_t a, uint32_t b, uint32_t c) const;
	// Keep the list of corners that bend inwards.
	void NoteInward(uint32_t corner, bool bendsInward);
	bool BendsInward(uint32_t corner) const { return Turn(previous[corner], corner, next[corner]) <= 0; }

	std::span<const vec3> points;
	std::vector<uint32_t> &triangles;
	std::vector<uint32_t> previous, next;
	std::vector<vec2> inward;           // places of the corners that bend inwards
	std::vector<uint32_t> inwardCorner; // whose place it is
	std::vector<int32_t> inwardSlot;    // of each corner, or -1
};

EarCutter::EarCutter(std::span<const vec3> points, std::vector<uint32_t> &triangles)
	: points(points), triangles(triangles), previous(points.size()), next(points.size()), inwardSlot(points.size(), -1)
{
	const uint32_t count = uint32_t(points.size());
	double area = 0;
	for(uint32_t i = 0; i < count; ++i) {
		previous[i] = i ? i - 1 : count - 1;
		next[i] = i + 1 < count ? i + 1 : 0;
		area += double(points[next[i]].x) * points[i].y - double(points[i].x) * points[next[i]].y;
	}
	if(area < 0)
		std::swap(previous, next);
	inward.reserve(count);
	inwardCorner.reserve(count);
	for(uint32_t i = 0; i < count; ++i)
		NoteInward(i, BendsInward(i));
}

void EarCutter::Cut()
{
	uint32_t corner = 0;
	Step step = Step::Ear;
	for(size_t left = points.size(), refused = 0; left > 2;) {
		if(!MayCut(corner, step)) {
			corner = next[corner];
			if(++refused == left) {
				step = Step(int(step) + 1);
				refused = 0;
			}
			continue;
		}
		const uint32_t before = previous[corner], after = next[corner];
		triangles.insert(triangles.end(), {before, corner, after});
		next[before] = after;
		previous[after] = before;
		NoteInward(corner, false);
		NoteInward(before, BendsInward(before));
		NoteInward(after, BendsInward(after));
		// Going on one further keeps the triangles from becoming a fan of slivers.
		corner = next[after];
		step = Step::Ear;
		refused = 0;
		--left;
	}
}

double EarCutter::Turn(uint32_t a, uint32_t b, uint32_t c) const
{
	const vec3 &p = points[a], &q = points[b], &r = points[c];
	return (double(q.y) - p.y) * (double(r.x) - q.x) - (double(q.x) - p.x) * (double(r.y) - q.y);
}

bool EarCutter::MayCut(uint32_t corner, Step step) const
{
	const uint32_t before = previous[corner], after = next[corner];
	const double turn = Turn(before, corner, after);
	switch(step) {
	case Step::Ear:
		return turn > 0 && IsEmpty(before, corner, after);
	case Step::Flat:
		return turn == 0;
	case Step::Pointed:
		return turn > 0;
	case Step::Any:
		break;
	}
	return true;
}

bool EarCutter::IsEmpty(uint32_t a, uint32_t b, uint32_t c) const
{
	const vec2 p = points[a], q = points[b], r = points[c];
	auto isClockwise = [](vec2 from, vec2 to, vec2 point) {
		return (double(to.y) - from.y) * (double(point.x) - from.x) >=
			   (double(to.x) - from.x) * (double(point.y) - from.y);
	};
	// Nearly all points lie beyond the cut from c to a, so that is asked first, and in the fewest steps.
	const double x = double(p.y) - r.y, y = double(r.x) - p.x, limit = x * r.x + y * r.y;
	for(vec2 point : inward)
		if(x * point.x + y * point.y >= limit && isClockwise(p, q, point) && isClockwise(q, r, point) && point != p &&
			point != q && point != r)
			return false;
	return true;
}

void EarCutter::NoteInward(uint32_t corner, bool bendsInward)
{
	int32_t &slot = inwardSlot[corner];
	if(bendsInward == (slot >= 0))
		return;
	if(bendsInward) {
		slot = int32_t(inward.size());
		inward.push_back(points[corner]);
		inwardCorner.push_back(corner);
		return;
	}
	inward[slot] = inward.back();
	inwardCorner[slot] = inwardCorner.back();
	inwardSlot[inwardCorner[slot]] = slot;
	inward.pop_back();
	inwardCorner.pop_back();
	slot = -1;
}

}

void Triangulate(std::span<const vec3> points, std::vector<uint32_t> &triangles)
{
	triangles.clear();
	if(points.size() < 3)
		return;
	triangles.reserve((points.size() - 2) * 3);
	EarCutter(points, triangles).Cut();
}
