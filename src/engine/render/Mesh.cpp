/*
 * Keeps mesh data in memory and turns it into GPU buffers only when it is next drawn. Set replaces
 * the data, works out the bounds and marks both buffers old; the body and the edge strips are then
 * rebuilt separately, each on its own first draw. The parts share one buffer, so a draw picks out
 * a range of its indexes.
 */
#include "engine/render/Mesh.h"

#include <utility>

#include "engine/render/DrawList.h"
#include "engine/render/MeshEdges.h"

namespace {

struct PackedVertex {
	vec3 position, normal;
	vec2 uv;
	uint32_t color;
};

constexpr GpuMesh::Input BODY_INPUTS[] = {{Shader::Position, 3, offsetof(PackedVertex, position)},
	{Shader::Normal, 3, offsetof(PackedVertex, normal)}, {Shader::TexturePlace, 2, offsetof(PackedVertex, uv)},
	{Shader::Paint, 4, offsetof(PackedVertex, color), true}};

using Edge = MeshEdges::Vertex;
constexpr GpuMesh::Input EDGE_INPUTS[] = {{Shader::Position, 3, offsetof(Edge, position)},
	{Shader::Normal, 3, offsetof(Edge, normal)}, {Shader::TexturePlace, 2, offsetof(Edge, uv)},
	{Shader::Paint, 4, offsetof(Edge, color)}, {Shader::OtherEnd, 3, offsetof(Edge, otherEnd)},
	{Shader::OwnFacing, 3, offsetof(Edge, ownFacing)}, {Shader::OppositeFacing, 3, offsetof(Edge, oppositeFacing)},
	{Shader::Side, 1, offsetof(Edge, side)}};

// Where a part's indexes begin.
template<class Sizes>
size_t StartOf(const Sizes &sizes, size_t part)
{
	// With sizes 6, 3 and 12, part 2 begins at 9.
	size_t start = 0;
	for(size_t i = 0; i < part; ++i)
		start += sizes[i];
	return start;
}

}

void Mesh::Set(MeshData value)
{
	data = std::move(value);
	bodyIsOld = edgesAreOld = true;
	bounds = {};
	if(data.positions.empty())
		return;
	// Starts from a real point, so that the origin is not drawn into the bounds.
	bounds = {data.positions[0], data.positions[0]};
	for(const vec3 &position : data.positions)
		bounds = {glm::min(bounds.min, position), glm::max(bounds.max, position)};
}

void Mesh::Draw(size_t part) const
{
	// The exchange must come first, so that the flag is cleared even when the buffer does not
	// exist yet. Missing normals face -z, missing colours are opaque white.
	if(std::exchange(bodyIsOld, false) || !body.Exists()) {
		std::vector<PackedVertex> vertices(data.positions.size());
		for(size_t i = 0; i < vertices.size(); ++i)
			vertices[i] = {data.positions[i], data.normals.empty() ? vec3(0.f, 0.f, -1.f) : data.normals[i],
				data.uvs.empty() ? vec2(0.f) : data.uvs[i], data.colors.empty() ? ~0u : DrawList::Pack(data.colors[i])};
		body.Set(vertices, BODY_INPUTS, {data.parts.begin(), data.parts.end()});
	}
	const std::array sizes = {data.parts[0].size(), data.parts[1].size(), data.parts[2].size()};
	body.Draw(StartOf(sizes, part), sizes[part]);
}

void Mesh::DrawEdges(size_t part) const
{
	if(std::exchange(edgesAreOld, false) || !edges.Exists()) {
		// The strips are gone after this block, so their part sizes are kept for later draws.
		const MeshEdges made(data);
		edges.Set(made.vertices, EDGE_INPUTS, {made.parts.begin(), made.parts.end()});
		for(size_t i = 0; i < edgeCounts.size(); ++i)
			edgeCounts[i] = made.parts[i].size();
	}
	edges.Draw(StartOf(edgeCounts, part), edgeCounts[part]);
}
