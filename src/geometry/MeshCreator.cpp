/*
 * Builds the mesh of a bevelled slab from three stacked rings of corners and the edges that join
 * them. One Create fills the rings from an outline, the other takes over those that the last cut
 * left in another slab. Both end in BuildFacesOverVertices, which makes all faces anew from the
 * rings and then the texture coordinates from the faces' positions. Whoever changes the rings has
 * to call it again, or the mesh keeps the old shape.
 */
#include "geometry/MeshCreator.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "core/Triangulator.h"
#include "geometry/OutlineInset.h"

namespace {

// The texture's rim that stays free around the slab.
constexpr float TEXTURE_MARGIN = .05f;

// By corner, whether a clockwise outline bends outwards there or runs straight on.
std::vector<bool> FindPointedCorners(std::span<const vec2> outline)
{
	const size_t count = outline.size();
	std::vector<bool> isPointed(count);
	for(size_t i = 0; i < count; ++i) {
		const vec2 before = outline[i] - outline[(i + count - 1) % count],
				   after = outline[(i + 1) % count] - outline[i];
		// Going up (0, 1) and then right (1, 0) gives 0 * 0 - 1 * 1 = -1: a right turn, which
		// points outwards on a clockwise outline. A notch gives a positive value.
		isPointed[i] = before.x * after.y - before.y * after.x <= 0.f;
	}
	return isPointed;
}

// A ring along the outline in which an edge of the given length replaces each pointed corner.
std::vector<vec3> BevelledRing(std::span<const vec2> outline, const std::vector<bool> &isPointed, float length, float z)
{
	const size_t count = outline.size();
	std::vector<vec3> ring;
	ring.reserve(count * 2);
	for(size_t i = 0; i < count; ++i) {
		const vec2 corner = outline[i];
		if(!isPointed[i]) {
			ring.emplace_back(corner, z);
			continue;
		}
		// The neighbour before comes first, so that the two new points follow the ring's own
		// direction.
		const size_t neighbours[] = {(i + count - 1) % count, (i + 1) % count};
		const vec2 ways[] = {outline[neighbours[0]] - corner, outline[neighbours[1]] - corner};
		const float lengths[] = {glm::length(ways[0]), glm::length(ways[1])};
		const float cosine = glm::dot(ways[0], ways[1]) / std::max(lengths[0] * lengths[1], 1e-15f);
		// The sine of half the corner's angle. At a right angle it is .707, so points .707 *
		// length along both sides lie one length apart. The lower bound keeps a needle-sharp
		// corner from dividing by zero.
		const float halfAngleSine = std::sqrt(std::max((1.f - cosine) * .5f, 1e-6f));
		const float distance = length * .5f / halfAngleSine;
		for(int side : {0, 1}) {
			// Two bevels that meet on a short edge share it.
			const float room = isPointed[neighbours[side]] ? .5f : 1.f;
			// A bevel takes at most half of a side whose other end is bevelled too, so the two
			// meet in its middle instead of crossing. A side without length takes the second
			// branch and is not divided by.
			const float part = distance < lengths[side] * room ? distance / lengths[side] : room;
			ring.emplace_back(corner + ways[side] * part, z);
		}
	}
	return ring;
}

}

void MeshCreator::Create(std::span<const ShapePoint> outline, const MeshCreatorSettings &someSettings)
{
	settings = someSettings;
	settings.baseHeight = 0.f;
	removed.reset();

	std::vector<vec2> points;
	points.reserve(outline.size());
	for(const ShapePoint &point : outline)
		points.push_back(point.ToVector2());
	// The back's corners decide for the upper ring as well. Both rings thus get the same number of
	// points, and edges can join them place by place.
	const std::vector<bool> isPointed = FindPointedCorners(points);
	const std::vector<vec2> upper = InsetOutline(points, settings.upperInset);
	const std::vector<vec2> supper = InsetOutline(points, settings.upperInset + settings.bevelInset);

	rings.vertices[SubLayer] = BevelledRing(points, isPointed, settings.cornerBevel, 0.f);
	rings.vertices[UpperLayer] = BevelledRing(upper, isPointed, settings.cornerBevel, -Depth(UpperLayer));
	rings.vertices[SupperLayer].clear();
	for(std::vector<MCEdge> &edges : rings.edges)
		edges.clear();
	for(size_t i = 0; i < points.size(); ++i) {
		rings.vertices[SupperLayer].emplace_back(supper[i], -Depth(SupperLayer));
		for(int bevel = 0; bevel < (isPointed[i] ? 2 : 1); ++bevel) {
			const int place = int(rings.edges[0].size());
			rings.edges[0].push_back({place, place, false});
			// Both points of a bevel lead to the one corner of the front ring, which has no
			// bevels. A square has 8, 8 and 4 points, and these edges run 0-0, 1-0, 2-1, 3-1 and
			// so on; every other wall narrows to a triangle.
			rings.edges[1].push_back({place, int(i), false});
		}
	}
	BuildFacesOverVertices();
}

bool MeshCreator::Create(MeshCreator &mainMeshCreator)
{
	if(!mainMeshCreator.removed)
		return false;
	settings = mainMeshCreator.settings;
	extraTextureOffset = mainMeshCreator.extraTextureOffset;
	// The piece keeps the other slab's place in the texture, so the picture runs on across the
	// cut; a later InitMainShapeExtraTextureOffset changes nothing.
	textureOffsetSet = true;
	rings = std::move(*mainMeshCreator.removed);
	// Moving from the optional does not empty it. The reset lets a piece be taken only once.
	mainMeshCreator.removed.reset();
	BuildFacesOverVertices();
	return true;
}

std::vector<vec3> MeshCreator::HullPoints() const
{
	std::vector<vec3> hull, sorted;
	for(const std::vector<vec3> &ring : rings.vertices) {
		sorted = ring;
		std::ranges::sort(sorted, {}, [](const vec3 &point) { return std::pair(point.x, point.y); });
		// Along the lower side to the right and along the upper side back, without the points that lie further in.
		for(int way : {0, 1}) {
			const size_t start = hull.size();
			for(const vec3 &point : sorted) {
				while(hull.size() > start + 1) {
					const vec2 last = hull.back(), before = hull[hull.size() - 2];
					// Keeps the last point only if the way turns left there. From (0, 0) over (1,
					// 0) to (2, 0) both sides are 0, so the middle point goes.
					if((last.x - before.x) * (point.y - last.y) > (last.y - before.y) * (point.x - last.x))
						break;
					hull.pop_back();
				}
				hull.push_back(point);
			}
			// The end of one side is the start of the next, and would be in the hull twice.
			if(hull.size() > start)
				hull.pop_back();
			if(way == 0)
				std::ranges::reverse(sorted);
		}
	}
	return hull;
}

void MeshCreator::InitMainShapeExtraTextureOffset(vec2 anExtraTextureOffset)
{
	if(textureOffsetSet)
		return;
	textureOffsetSet = true;
	extraTextureOffset = anExtraTextureOffset;
	SetTextureCoordinates();
}

void MeshCreator::BuildFacesOverVertices()
{
	const size_t walls = rings.edges[0].size() + rings.edges[1].size();
	// Walls share no corners, as each has a normal of its own: four for every edge.
	const size_t corners = rings.vertices[SubLayer].size() + rings.vertices[SupperLayer].size() + 4 * walls;
	mesh = {};
	mesh.positions.reserve(corners);
	mesh.normals.reserve(corners);
	mesh.parts[Top].reserve(6 * walls + 3 * rings.vertices[SupperLayer].size());

	AddFace(rings.vertices[SubLayer], vec3(0.f, 0.f, 1.f), Bottom);
	// A piece of a thin rim may have no rings in front; its foremost ring with corners then
	// becomes the front. At least one ring must have some.
	const auto front =
		std::ranges::find_if(rings.vertices | std::views::reverse, [](const auto &ring) { return !ring.empty(); });
	AddFace(*front, vec3(0.f, 0.f, -1.f), Top);
	for(size_t i = 0; i < rings.edges.size(); ++i)
		AddWalls(rings.vertices[i], rings.vertices[i + 1], rings.edges[i]);

	SetTextureCoordinates();
}

void MeshCreator::AddFace(std::span<const vec3> ring, vec3 normal, MCMaterialType material)
{
	const uint32_t first = uint32_t(mesh.positions.size());
	mesh.positions.insert(mesh.positions.end(), ring.begin(), ring.end());
	mesh.normals.insert(mesh.normals.end(), ring.size(), normal);
	std::vector<uint32_t> triangles;
	Triangulate(ring, triangles);
	// They run clockwise as seen by the player; the back is seen from behind.
	if(normal.z > 0.f)
		std::ranges::reverse(triangles);
	for(uint32_t index : triangles)
		mesh.parts[material].push_back(first + index);
}

void MeshCreator::AddWalls(std::span<const vec3> lower, std::span<const vec3> higher, std::span<const MCEdge> edges)
{
	for(size_t i = 0; i < edges.size(); ++i) {
		// The last edge joins up with the first, which closes the slab. The flag of the edge where
		// a wall begins decides its material.
		const MCEdge &edge = edges[i], &next = edges[i + 1 < edges.size() ? i + 1 : 0];
		const vec3 corners[] = {lower[edge.v1], lower[next.v1], higher[next.v2], higher[edge.v2]};
		// The product of the diagonals still gives a normal where two corners coincide and the
		// wall is a triangle. Only a wall without area gets a zero normal.
		const vec3 across = glm::cross(corners[1] - corners[3], corners[2] - corners[0]);
		const float size = glm::length(across);
		const uint32_t first = uint32_t(mesh.positions.size());
		mesh.positions.insert(mesh.positions.end(), std::begin(corners), std::end(corners));
		mesh.normals.insert(mesh.normals.end(), 4, size > 0.f ? across / size : vec3(0.f));
		std::vector<uint32_t> &triangles = mesh.parts[edge.cut ? MCMaterialType::Cut : Top];
		for(uint32_t corner : {0, 1, 2, 0, 2, 3})
			triangles.push_back(first + corner);
	}
}

void MeshCreator::SetTextureCoordinates()
{
	const vec2 middle = TotalTextureOffset();
	vec2 smallest(INFINITY), largest(-INFINITY);
	mesh.uvs.clear();
	for(const vec3 &position : mesh.positions) {
		mesh.uvs.push_back(vec2(position) * TEXTURE_SCALE + middle);
		smallest = glm::min(smallest, mesh.uvs.back());
		largest = glm::max(largest, mesh.uvs.back());
	}
	// The limits are taken only while the offset is still open, so later cuts do not move them.
	// Coordinates from .3 to .6 allow a shift from .05 - .3 = -.25 to .95 - .6 = .35.
	if(!textureOffsetSet) {
		minTextureOffset = TEXTURE_MARGIN - smallest;
		maxTextureOffset = 1.f - TEXTURE_MARGIN - largest;
	}
}

float MeshCreator::Depth(ShapeLayer layer) const
{
	// Distances from the back, counted positive; callers negate them, as the front lies towards
	// negative z. Heights of .2 and .1 put the front ring at z = -.3.
	const float depths[] = {0.f, settings.upperHeight, settings.upperHeight + settings.bevelHeight};
	return depths[layer];
}
