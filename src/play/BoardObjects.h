#pragma once

#include <vector>

#include "engine/scene/Ref.h"

class IronEdge;
class MoveableObject;
class Obstacle;
class Star;

// Everything that stands and moves on the board, by kind and in the order in which it came. What leaves the board is
// gone from here at once, whether it falls with a piece, flies off or is destroyed.
struct BoardObjects {
	std::vector<Ref<Star>> stars;
	std::vector<Ref<IronEdge>> ironEdges;
	std::vector<Ref<Obstacle>> obstacles;

	// All of them as they are now. The list is the caller's own: objects may come and go meanwhile.
	std::vector<Ref<MoveableObject>> All() const;
	void Remove(const MoveableObject &object);
};
