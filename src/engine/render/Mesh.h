#pragma once

#include "engine/base/MeshData.h"
#include "engine/render/GpuObject.h"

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

private:
	void Upload() const;

	MeshData data;
	Bounds bounds;
	mutable bool changed = true;
	mutable GpuObject vertices{GpuObject::Kind::Buffer};
	mutable GpuObject indexes{GpuObject::Kind::Buffer};
	mutable GpuObject layout{GpuObject::Kind::VertexArray};
};
