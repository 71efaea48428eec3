#pragma once

#include "engine/base/MeshData.h"

// The edges of a mesh, prepared for smoothing: each becomes a hair-thin strip that the shader lays along the outline
// and over the creases, where the plain triangles would show steps. A strip has four vertices.
struct MeshEdges {
	struct Vertex {
		vec3 position;
		vec3 otherEnd;
		vec3 normal; // for the light
		vec2 uv;
		Color color;
		vec3 ownFacing, oppositeFacing; // of the faces that meet here; none beyond an open edge
		float side;                     // 0 on the edge; beyond it 1 at its begin and -1 at its end
	};
	std::vector<Vertex> vertices;
	std::array<std::vector<uint32_t>, 3> parts;

	explicit MeshEdges(const MeshData &mesh);
};
