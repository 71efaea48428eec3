#pragma once

#include "core/MeshBuilder.h"

// Adds shapes to a mesh in the making: quads, triangles, grids and tubes. Corners that coincide get no normal.
namespace MeshTools {

// On the ground: width runs along x, length along z, and it faces up.
void BuildQuad(MeshBuilder &meshBuilder, vec3 offset, float width, float length);
void BuildQuad(MeshBuilder &meshBuilder, vec3 offset, vec3 widthDir, vec3 lengthDir);
// Corners in the order lower left, upper left, upper right, lower right of the picture.
void BuildQuad(MeshBuilder &meshBuilder, vec3 corner0, vec3 corner1, vec3 corner2, vec3 corner3);
void BuildQuad(MeshBuilder &meshBuilder, vec3 corner0, vec3 corner1, vec3 corner2, vec3 corner3, vec2 uv0, vec2 uv1,
	vec2 uv2, vec2 uv3);
void BuildTriangle(MeshBuilder &meshBuilder, vec3 corner0, vec3 corner1, vec3 corner2);

// The next vertex of a grid that is built row by row. buildTriangles joins it to the vertices before and above it: set
// it for all but the first row and column.
void BuildQuadForGrid(MeshBuilder &meshBuilder, vec3 position, vec2 uv, bool buildTriangles, int vertsPerRow);
void BuildQuadForGrid(
	MeshBuilder &meshBuilder, vec3 position, vec2 uv, bool buildTriangles, int vertsPerRow, vec3 normal);

// The next ring of a tube about the y axis. buildTriangles joins it to the ring before, which must have as many
// segments.
void BuildRing(MeshBuilder &meshBuilder, int segmentCount, vec3 centre, float radius, float v, bool buildTriangles);
void BuildRing(
	MeshBuilder &meshBuilder, int segmentCount, vec3 centre, float radius, float v, bool buildTriangles, quat rotation);
// normalOffset is the normal of a vertex as seen by someone who looks outwards from the ring's centre.
void BuildRing(MeshBuilder &meshBuilder, int segmentCount, vec3 centre, float radius, float v, bool buildTriangles,
	quat rotation, vec3 normalOffset);
// The same for a ball about the origin: normals point away from there.
void BuildRingForSphere(
	MeshBuilder &meshBuilder, int segmentCount, vec3 centre, float radius, float v, bool buildTriangles);

}
