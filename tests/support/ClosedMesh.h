#pragma once

#include <algorithm>
#include <cstdint>
#include <tuple>
#include <vector>

#include "engine/base/MeshData.h"

// Whether every side of every triangle is met by the side of another one that runs the other way.
inline bool IsClosed(const MeshData &mesh)
{
	// Vertices in the same place share a number.
	const auto place = [&mesh](uint32_t vertex) {
		const vec3 &position = mesh.positions[vertex];
		return std::tuple(position.x, position.y, position.z);
	};
	std::vector<uint32_t> sorted(mesh.positions.size()), numbers(sorted.size());
	for(uint32_t i = 0; i < sorted.size(); ++i)
		sorted[i] = i;
	std::ranges::sort(sorted, {}, place);
	for(size_t i = 1; i < sorted.size(); ++i)
		numbers[sorted[i]] = numbers[sorted[i - 1]] + (place(sorted[i]) != place(sorted[i - 1]));

	std::vector<uint64_t> sides, opposites;
	for(const std::vector<uint32_t> &part : mesh.parts)
		for(size_t i = 0; i < part.size(); ++i) {
			const uint64_t from = numbers[part[i]], to = numbers[part[i % 3 == 2 ? i - 2 : i + 1]];
			if(from == to)
				continue;
			sides.push_back(from << 32 | to);
			opposites.push_back(to << 32 | from);
		}
	std::ranges::sort(sides);
	std::ranges::sort(opposites);
	return sides == opposites;
}
