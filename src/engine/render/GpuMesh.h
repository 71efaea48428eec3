#pragma once

#include <span>
#include <vector>

#include "engine/render/GpuObject.h"
#include "engine/render/Shader.h"

// Triangles on the graphics card, with any kind of vertices.
class GpuMesh {
public:
	// A value that each vertex has.
	struct Input {
		Shader::Input place;
		int numbers;
		size_t offset;        // within the vertex
		bool isColor = false; // four bytes, each 0..1
	};

	bool Exists() const { return layout.Exists(); }

	// Replace everything. The indexes of all lists lie one after the other.
	template<class Vertex>
	void Set(const std::vector<Vertex> &vertices, std::span<const Input> inputs,
		const std::vector<std::span<const uint32_t>> &indexes)
	{
		Set(vertices.data(), vertices.size() * sizeof(Vertex), sizeof(Vertex), inputs, indexes);
	}
	void Draw(size_t firstIndex, size_t count);

private:
	void Set(const void *data, size_t bytes, size_t step, std::span<const Input> inputs,
		const std::vector<std::span<const uint32_t>> &indexes);

	GpuObject layout{GpuObject::Kind::VertexArray};
	GpuObject vertexBuffer{GpuObject::Kind::Buffer};
	GpuObject indexBuffer{GpuObject::Kind::Buffer};
};
