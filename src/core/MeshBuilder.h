#pragma once

#include "engine/base/MeshData.h"

// Collects the corners and triangles of a mesh that is made at run time: bars, rings, decals. See MeshTools.
class MeshBuilder {
public:
	std::vector<vec3> &Vertices() { return m_Vertices; }
	// These are left out of the mesh unless there is one a vertex.
	std::vector<vec3> &Normals() { return m_Normals; }
	std::vector<vec2> &UVs() { return m_UVs; }

	void AddTriangle(int index0, int index1, int index2);
	MeshData CreateMesh() const;
	// Begin anew.
	void Clear();

private:
	std::vector<vec3> m_Vertices;
	std::vector<vec3> m_Normals;
	std::vector<vec2> m_UVs;
	std::vector<uint32_t> m_Indices;
};
