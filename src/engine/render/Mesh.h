#pragma once

#include "engine/base/MeshData.h"
#include "engine/render/GpuMesh.h"

// A mesh ready for drawing. It can be shared, and replaced at any time by new data.
class Mesh {
public:
	Mesh() = default;
	explicit Mesh(MeshData data) { Set(std::move(data)); }

	const MeshData &Data() const { return data; }
	void Set(MeshData value);
	// In the mesh's own units.
	const Bounds &LocalBounds() const { return bounds; }

	// Draw a part with the shader in use.
	void Draw(size_t part) const;
	// Draw the strips that smooth its edges, with a shader that knows them; see MeshEdges.
	void DrawEdges(size_t part) const;

private:
	MeshData data;
	Bounds bounds;
	mutable bool bodyIsOld = true, edgesAreOld = true;
	mutable GpuMesh body, edges;
	mutable std::array<size_t, 3> edgeCounts{}; // indexes a part
};
