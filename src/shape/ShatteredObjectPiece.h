#pragma once

#include <functional>
#include <optional>
#include <utility>
#include <vector>

#include "engine/render/MeshRenderer.h"

// How the pieces of a broken thing fly off: to one side and the other in turn, each a little differently.
struct ShatteredObjectPiece {
	vec3 force{-2.f, 1.5f, 1.f};
	vec3 torque{0.f, 0.f, 15.f};
	// With these, pieces fly off in any way between the two instead.
	std::optional<vec3> maxForce = {}, maxTorque = {};
	// Told of each piece when it is about to go.
	std::function<void(Object &)> onObjectDestroyed = nullptr;
};

// The halves of a thing on the positive and the negative side of a plane in the world; one is empty when the plane
// misses it. The faces of the cut wear the last material.
std::pair<MeshData, MeshData> SplitAlong(const MeshRenderer &model, const Plane &plane);

// Break a thing along a plane in the world. Its object goes; the pieces fall and are gone once they have left the
// screen. A plane that misses leaves one piece.
std::vector<Ref<Object>> Shatter(MeshRenderer &model, const Plane &plane, const ShatteredObjectPiece &pieces = {});
