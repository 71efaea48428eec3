/*
 * Each shape is appended behind what the builder already holds and numbers its triangles from
 * there, so many shapes can share one builder. Quads and triangles bring their own corners. Grids
 * and rings find their neighbours by counting back from the newest vertex, so no other vertices
 * may come between the rows of one grid or tube.
 */
#include "core/MeshTools.h"

#include <array>
#include <cmath>

namespace {

// A cross product is as long as an area: sides of .003 by .003 give 9e-6 and so no normal.
vec3 Normalise(vec3 vector)
{
	const float length = glm::length(vector);
	return length > 1e-5f ? vector / length : vec3(0.f);
}

// Growing all three lists together keeps one normal and one UV a vertex, without which CreateMesh
// drops them.
void AddVertex(MeshBuilder &meshBuilder, vec3 position, vec3 normal, vec2 uv)
{
	meshBuilder.Vertices().push_back(position);
	meshBuilder.Normals().push_back(normal);
	meshBuilder.UVs().push_back(uv);
}

// The corners go round the quad, which is split along the diagonal from corner 0 to corner 2.
void AddQuad(MeshBuilder &meshBuilder, const std::array<vec3, 4> &corners, vec3 normal,
	const std::array<vec2, 4> &uvs = {vec2(0.f, 0.f), vec2(0.f, 1.f), vec2(1.f, 1.f), vec2(1.f, 0.f)})
{
	const int first = int(meshBuilder.Vertices().size());
	for(size_t i = 0; i < 4; ++i)
		AddVertex(meshBuilder, corners[i], normal, uvs[i]);
	meshBuilder.AddTriangle(first, first + 1, first + 2);
	meshBuilder.AddTriangle(first, first + 2, first + 3);
}

// Join the newest vertex to the one before it and to the two at the same place in the previous row.
void JoinToRow(MeshBuilder &meshBuilder, int vertsPerRow)
{
	// With 3 a row, vertex 4 makes (4, 1, 3) and (1, 0, 3). The first column has no such
	// neighbours: vertex 3 would ask for index -1.
	const int newest = int(meshBuilder.Vertices().size()) - 1, above = newest - vertsPerRow;
	meshBuilder.AddTriangle(newest, above, newest - 1);
	meshBuilder.AddTriangle(above, above - 1, newest - 1);
}

// A ring whose normals come from each vertex's direction and position.
template<class NormalOf>
void AddRing(MeshBuilder &meshBuilder, int segmentCount, vec3 centre, float radius, float v, bool buildTriangles,
	quat rotation, NormalOf normalOf)
{
	// The last vertex lies on the first, so that a picture can run all the way round.
	for(int i = 0; segmentCount > 0 && i <= segmentCount; ++i) {
		// 4 segments make 5 vertices, at 0, 90, 180, 270 and 360 degrees, with u from 0 to 1.
		const float angle = 6.2831855f * float(i) / float(segmentCount);
		const vec3 flat(std::cos(angle), 0.f, std::sin(angle));
		const vec3 position = centre + radius * (rotation * flat);
		AddVertex(meshBuilder, position, normalOf(flat, position), {float(i) / float(segmentCount), v});
		if(i && buildTriangles)
			JoinToRow(meshBuilder, segmentCount + 1);
	}
}

}

void MeshTools::BuildQuad(MeshBuilder &meshBuilder, vec3 offset, float width, float length)
{
	const vec3 right(width, 0.f, 0.f), ahead(0.f, 0.f, length);
	AddQuad(meshBuilder, {offset, offset + ahead, offset + ahead + right, offset + right}, {0.f, 1.f, 0.f});
}

void MeshTools::BuildQuad(MeshBuilder &meshBuilder, vec3 offset, vec3 widthDir, vec3 lengthDir)
{
	AddQuad(meshBuilder, {offset, offset + lengthDir, offset + lengthDir + widthDir, offset + widthDir},
		Normalise(glm::cross(lengthDir, widthDir)));
}

void MeshTools::BuildQuad(MeshBuilder &meshBuilder, vec3 corner0, vec3 corner1, vec3 corner2, vec3 corner3)
{
	// The diagonals take in all four corners, so a bent quad gets a middling normal, and one with
	// two neighbouring corners in one place still gets one.
	AddQuad(
		meshBuilder, {corner0, corner1, corner2, corner3}, Normalise(glm::cross(corner2 - corner0, corner3 - corner1)));
}

void MeshTools::BuildQuad(MeshBuilder &meshBuilder, vec3 corner0, vec3 corner1, vec3 corner2, vec3 corner3, vec2 uv0,
	vec2 uv1, vec2 uv2, vec2 uv3)
{
	AddQuad(meshBuilder, {corner0, corner1, corner2, corner3},
		Normalise(glm::cross(corner2 - corner0, corner3 - corner1)), {uv0, uv1, uv2, uv3});
}

void MeshTools::BuildTriangle(MeshBuilder &meshBuilder, vec3 corner0, vec3 corner1, vec3 corner2)
{
	const vec3 normal = Normalise(glm::cross(corner1 - corner0, corner2 - corner0));
	const int first = int(meshBuilder.Vertices().size());
	AddVertex(meshBuilder, corner0, normal, {0.f, 0.f});
	AddVertex(meshBuilder, corner1, normal, {0.f, 1.f});
	AddVertex(meshBuilder, corner2, normal, {1.f, 1.f});
	meshBuilder.AddTriangle(first, first + 1, first + 2);
}

void MeshTools::BuildQuadForGrid(MeshBuilder &meshBuilder, vec3 position, vec2 uv, bool buildTriangles, int vertsPerRow)
{
	meshBuilder.Vertices().push_back(position);
	meshBuilder.UVs().push_back(uv);
	if(buildTriangles)
		JoinToRow(meshBuilder, vertsPerRow);
}

void MeshTools::BuildQuadForGrid(
	MeshBuilder &meshBuilder, vec3 position, vec2 uv, bool buildTriangles, int vertsPerRow, vec3 normal)
{
	meshBuilder.Normals().push_back(normal);
	BuildQuadForGrid(meshBuilder, position, uv, buildTriangles, vertsPerRow);
}

void MeshTools::BuildRing(
	MeshBuilder &meshBuilder, int segmentCount, vec3 centre, float radius, float v, bool buildTriangles)
{
	BuildRing(meshBuilder, segmentCount, centre, radius, v, buildTriangles, quat(1.f, 0.f, 0.f, 0.f));
}

void MeshTools::BuildRing(
	MeshBuilder &meshBuilder, int segmentCount, vec3 centre, float radius, float v, bool buildTriangles, quat rotation)
{
	// Straight out from the axis, whatever the radii of the neighbouring rings; a slanting side
	// needs normalOffset.
	AddRing(meshBuilder, segmentCount, centre, radius, v, buildTriangles, rotation,
		[rotation](vec3 flat, vec3) { return rotation * flat; });
}

void MeshTools::BuildRing(MeshBuilder &meshBuilder, int segmentCount, vec3 centre, float radius, float v,
	bool buildTriangles, quat rotation, vec3 normalOffset)
{
	AddRing(meshBuilder, segmentCount, centre, radius, v, buildTriangles, rotation,
		[rotation, normalOffset](vec3 flat, vec3) {
			// These directions are perpendicular and of length 1, so the normal is as long as
			// normalOffset. (0, 0, 1) points outwards, (0, 1, 0) along the axis.
			const vec3 up(0.f, 1.f, 0.f), right = glm::cross(up, flat);
			return rotation * (right * normalOffset.x + up * normalOffset.y + flat * normalOffset.z);
		});
}

void MeshTools::BuildRingForSphere(
	MeshBuilder &meshBuilder, int segmentCount, vec3 centre, float radius, float v, bool buildTriangles)
{
	// The centre has to carry the height: (0, .6, 0) with radius .8 puts the first vertex at (.8,
	// .6, 0), which is also its normal. With radius 0 at a pole the normal still points up or
	// down.
	AddRing(meshBuilder, segmentCount, centre, radius, v, buildTriangles, quat(1.f, 0.f, 0.f, 0.f),
		[](vec3, vec3 position) { return Normalise(position); });
}
