#pragma once

#include <utility>

#include "engine/base/MeshData.h"

// Cuts a closed mesh in two.
namespace MeshSplitter {

// The halves on the plane's positive and negative side. Both are closed again; what closes them goes to the part
// capPart, with its picture laid over the cut at capScale pictures a unit. A half is empty when the plane misses the
// mesh.
std::pair<MeshData, MeshData> Split(const MeshData &mesh, const Plane &plane, size_t capPart = 2, float capScale = .1f);

}
