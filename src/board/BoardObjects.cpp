/*
 * Joins the lists of a board into one and drops an object from whichever list holds it.
 */
#include "board/BoardObjects.h"

#include "board/IronEdge.h"
#include "board/Obstacle.h"
#include "board/Star.h"

std::vector<Ref<MoveableObject>> BoardObjects::All() const
{
	std::vector<Ref<MoveableObject>> all;
	const auto add = [&](const auto &objects) {
		for(const auto &object : objects)
			if(object)
				all.emplace_back(*object);
	};
	add(stars);
	add(ironEdges);
	add(obstacles);
	add(others);
	return all;
}

void BoardObjects::Remove(const MoveableObject &object)
{
	const auto removeFrom = [&](auto &objects) {
		// Refs whose object is gone are swept out too; the rest keep their order.
		std::erase_if(objects, [&](const auto &listed) { return !listed || listed.Get() == &object; });
	};
	removeFrom(stars);
	removeFrom(ironEdges);
	removeFrom(obstacles);
	removeFrom(others);
}
