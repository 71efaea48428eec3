#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/base/Vectors.h"

// A mesh as plain data. Up to three parts, each drawn with its own material, share the vertices. Triangles run
// clockwise as seen from their front. Normals, texture coordinates and colours may be left empty; otherwise there
// is one a vertex.
struct MeshData {
	std::vector<vec3> positions;
	std::vector<vec3> normals;
	std::vector<vec2> uvs;
	std::vector<Color> colors;
	std::array<std::vector<uint32_t>, 3> parts;
};
