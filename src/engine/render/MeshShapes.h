#pragma once

#include <optional>
#include <string_view>

#include "engine/base/MeshData.h"

// Simple meshes about the origin. Flat ones lie in the x-y plane and face the viewer.
namespace MeshShapes {

MeshData Quad(vec2 size);
MeshData Box(vec3 size);
MeshData Sphere(float radius, int segments = 24);
// A flat ring. Angles are degrees clockwise from straight up; its picture runs round it, from the inner rim to the
// outer.
MeshData Ring(float innerRadius, float outerRadius, float from = 0.f, float to = 360.f, int segments = 60);
// A place on a circle, at an angle as above.
vec3 OnCircle(float radius, float degrees);
// A tube bent into a circle. radius leads to the middle of the tube, whose thickness is its whole width.
MeshData Torus(float radius, float thickness, int segments = 48, int sides = 14);

// The shape that a text names with its sizes: "Quad 2 1", "Box 1 1 1", "Sphere .5", "Ring 1 1.2 0 90", "Torus 1 .2".
std::optional<MeshData> Parse(std::string_view text);

}
