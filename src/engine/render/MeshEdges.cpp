/*
 * Finds the sharp and open edges of a mesh in two passes over its triangles. The first notes each
 * face's facing under the places of its directed edges; the second looks up the same edge run
 * backwards, as a neighbour of like winding has it, and adds a strip unless the two faces lie
 * almost flat. Places are compared instead of indexes, so vertices doubled for their normals or
 * uvs still meet.
 */
#include "engine/render/MeshEdges.h"

#include <bit>
#include <unordered_map>

namespace {

// Faces that meet this flatly show no edge between them.
constexpr float FLAT = .9995f;

// An edge by the places of its ends, whatever vertices stand there.
struct Way {
	vec3 from, to;
	bool operator==(const Way &) const = default;
};

struct HashOfWay {
	size_t operator()(const Way &way) const
	{
		uint64_t hash = 14695981039346656037u;
		// Adding 0 turns -0 into +0. The two compare as equal, and so must hash alike.
		for(const float value : {way.from.x, way.from.y, way.from.z, way.to.x, way.to.y, way.to.z})
			hash = (hash ^ std::bit_cast<uint32_t>(value + 0.f)) * 1099511628211u;
		return hash ^ hash >> 32;
	}
};

}

MeshEdges::MeshEdges(const MeshData &mesh)
{
	const std::vector<vec3> &positions = mesh.positions;
	std::unordered_map<Way, vec3, HashOfWay> facings;
	auto forEachEdge = [&](auto &&visit) {
		for(size_t part = 0; part < mesh.parts.size(); ++part) {
			const std::vector<uint32_t> &indexes = mesh.parts[part];
			for(size_t i = 0; i + 2 < indexes.size(); i += 3) {
				const vec3 &a = positions[indexes[i]], &b = positions[indexes[i + 1]], &c = positions[indexes[i + 2]];
				const vec3 facing = glm::cross(b - a, c - a);
				const float length = glm::length(facing);
				// A triangle without area has no facing and is passed over before the division by
				// zero.
				for(size_t k = 0; length > 0.f && k < 3; ++k)
					visit(part, indexes[i + k], indexes[i + (k + 1) % 3], facing / length);
			}
		}
	};
	forEachEdge([&](size_t, uint32_t from, uint32_t to, vec3 facing) {
		facings[{positions[from], positions[to]}] = facing;
	});
	forEachEdge([&](size_t part, uint32_t from, uint32_t to, vec3 facing) {
		const auto opposite = facings.find({positions[to], positions[from]});
		// An open edge gets a zero facing. Its dot product of 0 stays below FLAT, so the edge is
		// kept.
		const vec3 beyond = opposite == facings.end() ? vec3(0.f) : opposite->second;
		if(glm::dot(facing, beyond) > FLAT)
			return;
		const uint32_t first = uint32_t(vertices.size());
		auto add = [&](uint32_t at, uint32_t other, float side) {
			vertices.push_back({positions[at], positions[other], mesh.normals.empty() ? facing : mesh.normals[at],
				mesh.uvs.empty() ? vec2(0.f) : mesh.uvs[at], mesh.colors.empty() ? Color(1.f) : mesh.colors[at], facing,
				beyond, side});
		};
		add(from, to, 0.f);
		add(from, to, 1.f);
		add(to, from, -1.f);
		add(to, from, 0.f);
		for(uint32_t corner : {0, 1, 2, 0, 2, 3})
			parts[part].push_back(first + corner);
	});
}
