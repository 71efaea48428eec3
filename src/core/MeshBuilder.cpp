/*
 * Copies what has been gathered into a MeshData with all triangles in part 0, so the builder can
 * grow on or be cleared afterwards.
 */
#include "core/MeshBuilder.h"

void MeshBuilder::AddTriangle(int index0, int index1, int index2)
{
	for(int index : {index0, index1, index2})
		m_Indices.push_back(uint32_t(index));
}

MeshData MeshBuilder::CreateMesh() const
{
	MeshData mesh;
	mesh.positions = m_Vertices;
	mesh.parts[0] = m_Indices;
	if(m_Normals.size() == m_Vertices.size())
		mesh.normals = m_Normals;
	if(m_UVs.size() == m_Vertices.size())
		mesh.uvs = m_UVs;
	return mesh;
}

void MeshBuilder::Clear()
{
	*this = {};
}
