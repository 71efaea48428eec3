/*
 * Turns a list of points into a band of places, widths, colours and texture positions, which
 * drawing and baking share. MakeBand builds it anew at each call, so the public fields can change
 * at any time. Draw moves the band into the world before it adds the end caps, while ToMesh leaves
 * the points as they are given and writes triangles.
 */
#include "engine/render/LineRenderer.h"

#include "engine/render/Band.h"
#include "engine/scene/Object.h"

namespace {

// The smooth curve through all points: the value between b and c, with their neighbours a and d.
template<class T>
T Curve(const T &a, const T &b, const T &c, const T &d, float t)
{
	// At t = 0 this is b, at 1 it is c; the slope at b is half of c - a, so neighbouring pieces
	// join without a kink.
	return (2.f * b + (c - a) * t + (2.f * a - 5.f * b + 4.f * c - d) * (t * t) +
			   (3.f * b - a - 3.f * c + d) * (t * t * t)) *
		   .5f;
}

// One value serves all points, since indexes past the end take the last. The result may refer to
// the caller's temporary, so copy it at once.
template<class T>
T At(const std::vector<T> &values, size_t index, const T &usual)
{
	return values.empty() ? usual : values[std::min(index, values.size() - 1)];
}

// The four corners of an end cap in the order of a quad. Its picture is drawn for the right end of a line.
struct Cap {
	vec3 corners[4];
	vec2 uvs[4];
	Color color;
};

Cap MakeCap(const Sprite &picture, const Band::Point &end, vec3 side)
{
	// Only the direction of side counts; its length is replaced by half the line's width.
	const vec3 up = glm::normalize(side) * end.width * .5f;
	// This is up turned a quarter to the right, so a negated side makes the cap face backwards.
	// For width .2 and a picture 1 by 2 the cap is .1 long.
	const vec3 out = vec3(up.y, -up.x, 0.f) * 2.f * (picture.size.x / picture.size.y);
	return {{end.position - up, end.position + up, end.position + up + out, end.position - up + out},
		{picture.uvMin, {picture.uvMin.x, picture.uvMax.y}, picture.uvMax, {picture.uvMax.x, picture.uvMin.y}},
		end.color};
}

}

void LineRenderer::Describe(Description<LineRenderer> &d)
{
	d.Base<Renderer>();
	d.Field("points", &LineRenderer::SetPoints);
	d.Field("widths", &LineRenderer::widths);
	d.Field("colors", &LineRenderer::colors);
	d.Field("closed", &LineRenderer::closed);
	d.Field("inWorld", &LineRenderer::inWorld);
	d.Field("smoothness", &LineRenderer::smoothness);
	d.Field("textureLength", &LineRenderer::textureLength);
	d.Field("textureOffset", &LineRenderer::textureOffset);
}

void LineRenderer::SetPoints(const std::vector<float> &numbers)
{
	points.clear();
	// A last number without a partner is dropped.
	for(size_t i = 0; i + 1 < numbers.size(); i += 2)
		points.emplace_back(numbers[i], numbers[i + 1], 0.f);
}

Band LineRenderer::MakeBand() const
{
	Band band;
	const size_t count = points.size();
	if(count < 2)
		return band;
	auto add = [&](vec3 position, float width, Color shade) {
		const float way = band.points.empty() ? 0.f : glm::distance(band.points.back().position, position);
		const float along = band.points.empty() ? 0.f : band.points.back().along + way;
		band.points.push_back({position, width, shade * color, along});
	};
	// Neighbours past the end wrap round on a closed line and stay at the last point on an open
	// one.
	auto point = [&](size_t i) { return points[closed ? i % count : std::min(i, count - 1)]; };
	const size_t pieces = closed ? count : count - 1;
	// Each piece adds its start but not its end. Three open points with smoothness 4 give 2 × 4
	// steps and the final point, 9 in all; closed they give 13, the last repeating the first so
	// that the texture runs on up to the seam.
	for(size_t i = 0; i < pieces; ++i) {
		const size_t next = (i + 1) % count;
		const vec3 before = i ? points[i - 1] : closed ? points[count - 1] : points[0];
		const float width = At(widths, i, .1f), nextWidth = At(widths, next, .1f);
		const Color shade = At(colors, i, Color(1.f)), nextShade = At(colors, next, Color(1.f));
		for(int step = 0; step < std::max(smoothness, 1); ++step) {
			const float t = float(step) / float(std::max(smoothness, 1));
			add(step ? Curve(before, points[i], point(i + 1), point(i + 2), t) : points[i],
				glm::mix(width, nextWidth, t), glm::mix(shade, nextShade, t));
		}
	}
	const size_t last = closed ? 0 : count - 1;
	add(points[last], At(widths, last, .1f), At(colors, last, Color(1.f)));

	const float length = textureLength > 0.f ? textureLength : std::max(band.points.back().along, 1e-6f);
	for(Band::Point &one : band.points)
		one.along = one.along / length + textureOffset;
	return band;
}

Bounds LineRenderer::WorldBounds() const
{
	const Bounds bounds = MakeBand().GetBounds();
	return inWorld ? bounds : Transform(bounds, Owner().ToWorld());
}

void LineRenderer::Draw(DrawList &list) const
{
	Band band = MakeBand();
	if(band.points.empty())
		return;
	if(!inWorld) {
		const mat4 &toWorld = Owner().ToWorld();
		for(Band::Point &point : band.points) {
			point.position = toWorld * vec4(point.position, 1.f);
			point.width *= glm::length(vec3(toWorld[0]));
		}
	}
	const bool additive = !materials.empty() && materials[0] && materials[0]->shading == Shading::Additive;
	if(!materials.empty() && materials[0])
		for(Band::Point &point : band.points)
			point.color *= materials[0]->color;
	band.Draw(list, FillWith(nullptr), closed, additive);
	if(closed)
		return;
	const std::vector<vec3> sides = band.Sides(false);
	auto drawCap = [&](const std::shared_ptr<const Sprite> &picture, const Band::Point &end, vec3 side) {
		if(!picture)
			return;
		const Cap cap = MakeCap(*picture, end, side);
		DrawList::Vertex *vertex = list.AddQuads({picture->texture.get()}, 1);
		for(size_t i = 0; i < 4; ++i)
			*vertex++ = {cap.corners[i], DrawList::Pack(cap.color, additive), cap.uvs[i]};
	};
	drawCap(startCap, band.points.front(), -sides.front());
	drawCap(endCap, band.points.back(), sides.back());
}

MeshData LineRenderer::ToMesh() const
{
	MeshData mesh;
	const Band band = MakeBand();
	const std::vector<vec3> sides = band.Sides(closed);
	auto add = [&](vec3 position, vec2 uv, Color shade) {
		mesh.positions.push_back(position);
		mesh.normals.emplace_back(0.f, 0.f, -1.f);
		mesh.uvs.push_back(uv);
		mesh.colors.push_back(shade);
	};
	for(size_t i = 0; i < band.points.size(); ++i) {
		const Band::Point &point = band.points[i];
		const vec3 side = sides[i] * point.width * .5f;
		add(point.position - side, {point.along, 0.f}, point.color);
		add(point.position + side, {point.along, 1.f}, point.color);
		// Each point adds two vertices and, but for the first, a quad to the pair before: point 1
		// gives 0, 1, 3 and 0, 3, 2.
		if(const uint32_t at = i * 2; i)
			mesh.parts[0].insert(mesh.parts[0].end(), {at - 2, at - 1, at + 1, at - 2, at + 1, at});
	}
	// An empty band must leave here, as front and back need a point.
	if(closed || band.points.empty())
		return mesh;
	auto addCap = [&](const std::shared_ptr<const Sprite> &picture, const Band::Point &end, vec3 side) {
		if(!picture)
			return;
		// Taken before the corners are added, so it is the index of the first.
		const uint32_t at = mesh.positions.size();
		const Cap cap = MakeCap(*picture, end, side);
		for(size_t i = 0; i < 4; ++i)
			add(cap.corners[i], cap.uvs[i], cap.color);
		mesh.parts[1].insert(mesh.parts[1].end(), {at, at + 1, at + 2, at, at + 2, at + 3});
	};
	addCap(startCap, band.points.front(), -sides.front());
	addCap(endCap, band.points.back(), sides.back());
	return mesh;
}
