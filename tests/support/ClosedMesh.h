#pragma once

#include <algorithm>
#include <tuple>
#include <utility>
#include <vector>

#include "engine/base/MeshData.h"

// Whether every side of every triangle is met by the side of another one that runs the other way.
inline bool IsClosed(const MeshData &mesh)
{
	using Place = std::tuple<float, float, float>;
	const auto place = [&mesh](uint32_t index) {
		const vec3 &position = mesh.positions[index];
		return Place(position.x, position.y, position.z);
	};
	std::vector<std::pair<Place, Place>> sides, opposites;
	for(const std::vector<uint32_t> &part : mesh.parts)
		for(size_t i = 0; i < part.size(); ++i) {
			const Place from = place(part[i]), to = place(part[i % 3 == 2 ? i - 2 : i + 1]);
			if(from == to)
				continue;
			sides.emplace_back(from, to);
			opposites.emplace_back(to, from);
		}
	std::ranges::sort(sides);
	std::ranges::sort(opposites);
	return sides == opposites;
}
