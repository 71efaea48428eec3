/*
 * Turns a row of points into quads, one for each gap between neighbours. Sides finds the way to
 * the edge at every point, Draw sets a vertex on both sides of it and hands the quads to the
 * DrawList, and GetBounds leaves room for the longest join that Sides allows.
 */
#include "engine/render/Band.h"

#include "engine/render/GlyphSheet.h"

namespace {

// Joins sharper than this are cut short.
constexpr float LONGEST_MITRE = 2.5f;

vec2 Direction(vec3 from, vec3 to)
{
	// Depth is dropped. Points in the same place give no direction instead of a division by zero.
	const vec2 way = to - from;
	const float length = glm::length(way);
	return length > 1e-6f ? way / length : vec2(0.f);
}

}

std::vector<vec3> Band::Sides(bool closed) const
{
	const size_t count = points.size();
	std::vector<vec3> sides;
	sides.reserve(count);
	// A closed band ends on its first point, so the neighbours of both ends lie beyond them.
	for(size_t i = 0; i < count; ++i) {
		// In a closed square of five points, point 0 looks back to point 3 and point 4 looks ahead
		// to point 1.
		const size_t before = i ? i - 1 : closed && count > 2 ? count - 2 : i;
		const size_t after = i + 1 < count ? i + 1 : closed && count > 2 ? 1 : i;
		vec2 in = Direction(points[before].position, points[i].position);
		vec2 out = Direction(points[i].position, points[after].position);
		// An open end or a repeated point lacks one direction and borrows the other.
		if(in == vec2(0.f))
			in = out;
		if(out == vec2(0.f))
			out = in;
		const vec2 middle = in + out;
		const float length = glm::length(middle);
		// The band turns straight back here, and the sum has no direction to build a side from.
		if(length < 1e-3f) {
			sides.emplace_back(-out.y, out.x, 0.f);
			continue;
		}
		const vec2 side = vec2(-middle.y, middle.x) / length;
		// At a right angle the dot product is .71 and the side grows to 1.41, which keeps the
		// width even through the corner.
		const float mitre = 1.f / std::max(glm::dot(side, vec2(-out.y, out.x)), 1.f / LONGEST_MITRE);
		sides.emplace_back(side * mitre, 0.f);
	}
	return sides;
}

Bounds Band::GetBounds() const
{
	if(points.empty())
		return {};
	Bounds bounds{points[0].position, points[0].position};
	float widest = 0.f;
	for(const Point &point : points) {
		bounds = {glm::min(bounds.min, point.position), glm::max(bounds.max, point.position)};
		widest = std::max(widest, point.width);
	}
	const vec3 margin(widest * .5f * LONGEST_MITRE, widest * .5f * LONGEST_MITRE, 0.f);
	return {bounds.min - margin, bounds.max + margin};
}

void Band::Draw(DrawList &list, const DrawList::Fill &fill, bool closed, bool additive) const
{
	if(points.size() < 2)
		return;
	const bool isPlain = !fill.texture && !fill.material;
	const auto [slopeMin, slopeMax] = GlyphSheet::Shared().Slope();
	const std::vector<vec3> sides = Sides(closed);
	std::vector<DrawList::Vertex> vertices;
	vertices.reserve(points.size() * 2);
	for(size_t i = 0; i < points.size(); ++i) {
		const Point &point = points[i];
		const uint32_t paint = DrawList::Pack(point.color, additive);
		float half = point.width * .5f;
		vec2 left(point.along, 1.f), right(point.along, 0.f), edge(0.f);
		if(isPlain) {
			// One pixel wider, and cut back to the true width where the slope says so.
			const float pixels = half * list.View().PixelsPerUnit(point.position);
			// Half a width of 2 pixels becomes 3, and edge becomes (1/3, 3).
			half *= (pixels + 1.f) / std::max(pixels, .01f);
			edge = {1.f / (pixels + 1.f), pixels + 1.f};
			left = slopeMax;
			right = slopeMin;
		}
		vertices.push_back({point.position - sides[i] * half, paint, right, edge});
		vertices.push_back({point.position + sides[i] * half, paint, left, edge});
	}
	DrawList::Vertex *vertex = list.AddQuads(isPlain ? DrawList::Fill{.isText = true} : fill, points.size() - 1);
	// Right and left of this point, then left and right of the next: once around the quad, as
	// AddQuads joins its corners.
	for(size_t i = 0; i + 1 < points.size(); ++i)
		for(size_t corner : {0, 1, 3, 2})
			*vertex++ = vertices[i * 2 + corner];
}
