/*
 * Instantiates templates under a parent and applies the requested name, position and scale to each
 * copy.
 */
#include "stagecraft/PrefabSpawner.h"

#include "engine/scene/Template.h"

PrefabSpawnerResult PrefabSpawner::Spawn(const PrefabSpawnerObject &object)
{
	Object *copy = Template::Instantiate(object.prefab, object.parent.Get());
	// The requested name is returned even on failure, so the caller can tell which one is missing.
	if(!copy)
		return {object.name, nullptr};
	if(!object.name.empty())
		copy->SetName(object.name);
	copy->SetPosition(object.position);
	copy->SetScale(object.scale);
	return {copy->Name(), copy};
}

std::vector<PrefabSpawnerResult> PrefabSpawner::Spawn(const std::vector<PrefabSpawnerObject> &objects)
{
	std::vector<PrefabSpawnerResult> results;
	// Failures keep their place, so results match the requests by index.
	for(const PrefabSpawnerObject &object : objects)
		results.push_back(Spawn(object));
	return results;
}
