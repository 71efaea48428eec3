#pragma once

#include <string>
#include <vector>

#include "engine/scene/Object.h"

// What to copy from a template, and where to put it.
struct PrefabSpawnerObject {
	std::string name; // of the copy; empty keeps its own
	std::string prefab;
	vec3 position{0.f};
	vec3 scale{1.f};
	Ref<Object> parent;
};

struct PrefabSpawnerResult {
	std::string name;
	Ref<Object> gameObject;
};

// Copies templates into the scene, one or many at a time.
namespace PrefabSpawner {

// The result has no object when there is no such template.
PrefabSpawnerResult Spawn(const PrefabSpawnerObject &object);
std::vector<PrefabSpawnerResult> Spawn(const std::vector<PrefabSpawnerObject> &objects);

}
