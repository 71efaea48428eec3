#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/base/Vectors.h"

// Covers the outline with triangles, three indexes into points each, clockwise on the screen whichever way the outline
// runs. Only x and y count. There are always two triangles less than points, and each edge of the outline belongs to
// exactly one of them, so that walls set on the outline leave no gap; repeated points get triangles without area.
void Triangulate(std::span<const vec3> points, std::vector<uint32_t> &triangles);
