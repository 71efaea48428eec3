/*
 * Builds a bar from three rings of four corners: the narrowed top towards the viewer, the rim
 * below the cut-off edges, and the foot at z 0. Make joins them with ten quads, 40 corners in all,
 * and the top ring also gives the shape points.
 */
#include "geometry/ObstacleShapeTool.h"

#include <array>

#include "core/Math.h"

namespace {

using Ring = std::array<vec3, 4>;

// The corners at one height, clockwise, so far inside the bar's sides.
Ring Corners(const ObstacleShapeTool::Bar &bar, float inset, float z)
{
	const auto corner = [&](float end, float side) {
		float angle = end < 0.f ? bar.leftAngle : bar.rightAngle;
		if(angle < 0.f)
			angle += 180.f;
		const float y = side * (bar.width / 2.f - inset);
		// An end at 45 degrees shifts x by y, and one at 90 hardly at all. An angle of 0 would
		// divide by 0.
		const float x = end * (bar.length / 2.f - inset) + y / std::tan(angle * Math::RADIANS);
		return vec3(vec2(x, y) + (.5f - bar.pivot) * vec2(bar.length, bar.width), z);
	};
	return {corner(-1.f, 1.f), corner(1.f, 1.f), corner(1.f, -1.f), corner(-1.f, -1.f)};
}

// Clockwise as seen from its front. Quads share no corners, so that edges stay sharp.
void AddQuad(MeshData &mesh, const Ring &corners)
{
	const auto first = uint32_t(mesh.positions.size());
	const vec3 front = glm::cross(corners[2] - corners[0], corners[3] - corners[1]);
	for(const vec3 &corner : corners) {
		mesh.positions.push_back(corner);
		// Without cut-off edges the quad between rim and top collapses, and its zero cross product
		// cannot be normalized.
		mesh.normals.push_back(front == vec3(0.f) ? vec3(0.f, 0.f, -1.f) : glm::normalize(front));
		mesh.uvs.emplace_back(corner);
	}
	for(const uint32_t index : {0u, 1u, 2u, 0u, 2u, 3u})
		mesh.parts[0].push_back(first + index);
}

}

ObstacleShapeTool::Body ObstacleShapeTool::Make(const Bar &bar)
{
	const Ring top = Corners(bar, bar.radiusWidth, -bar.height);
	const Ring rim = Corners(bar, 0.f, bar.radiusHeight - bar.height);
	const Ring foot = Corners(bar, 0.f, 0.f);
	Body body;
	AddQuad(body.mesh, top);
	for(size_t i = 0; i < 4; ++i) {
		const size_t next = (i + 1) % 4;
		AddQuad(body.mesh, {rim[i], rim[next], top[next], top[i]});
		AddQuad(body.mesh, {foot[i], foot[next], rim[next], rim[i]});
		body.shapePoints.push_back({top[i].x, top[i].y, ShapePointType::Iron, int32_t(i)});
	}
	// Taken in reverse, so that its front faces away from the viewer.
	AddQuad(body.mesh, {foot[3], foot[2], foot[1], foot[0]});
	return body;
}
