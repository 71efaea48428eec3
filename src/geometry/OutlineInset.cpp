#include "geometry/OutlineInset.h"

#include <algorithm>
#include <cmath>

namespace {

// Keeps the tip of a needle from running far ahead of its edges.
constexpr float SHARPEST = .05f;
constexpr float SMALLEST_INSET = 1e-4f;

struct Edge {
	vec2 start;
	vec2 end;
	vec2 direction;
	vec2 inward;
};

// Where two edges meet after moving inwards. There may be edges between them that did not remain.
vec2 Meet(const Edge &before, const Edge &after, float inset)
{
	const float turn = before.direction.x * after.direction.y - before.direction.y * after.direction.x;
	if(before.end != after.start && std::abs(turn) > SHARPEST) {
		const vec2 moved = before.start + before.inward * inset;
		const float way = glm::dot(after.start + after.inward * inset - moved, after.inward);
		return moved + before.direction * (way / turn);
	}
	const vec2 corner = (before.end + after.start) * .5f;
	const float along = glm::dot(before.inward, after.inward);
	return corner + (before.inward + after.inward) * (inset / std::max(1.f + along, SHARPEST));
}

}

std::vector<vec2> InsetOutline(std::span<const vec2> outline, float inset)
{
	const size_t count = outline.size();
	std::vector<Edge> edges;
	std::vector<size_t> edgeAfter(count); // by corner: the edge that starts there, or the next one that remains
	for(size_t i = 0; i < count; ++i) {
		const vec2 start = outline[i], end = outline[(i + 1) % count];
		edgeAfter[i] = edges.size();
		if(start == end)
			continue;
		const vec2 direction = glm::normalize(end - start);
		edges.push_back({start, end, direction, vec2(direction.y, -direction.x)});
	}

	// An edge that would turn round is swallowed; its neighbours then meet each other, which may swallow them in turn.
	for(size_t i = 0, remaining = 0; edges.size() > 2 && remaining < edges.size(); ++remaining) {
		const Edge &before = edges[(i + edges.size() - 1) % edges.size()], &after = edges[(i + 1) % edges.size()];
		const vec2 way = Meet(edges[i], after, inset) - Meet(before, edges[i], inset);
		if(glm::dot(way, edges[i].direction) < 0.f) {
			edges.erase(edges.begin() + i);
			for(size_t &edge : edgeAfter)
				edge -= edge > i;
			remaining = 0;
		} else
			++i;
		i %= edges.size();
	}
	if(inset < SMALLEST_INSET)
		return {outline.begin(), outline.end()};
	if(edges.size() < 3)
		return InsetOutline(outline, inset * .5f);

	std::vector<vec2> points;
	points.reserve(count);
	for(size_t edge : edgeAfter)
		points.push_back(Meet(edges[(edge + edges.size() - 1) % edges.size()], edges[edge % edges.size()], inset));
	return points;
}
