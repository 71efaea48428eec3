#pragma once

#include <vector>

#include "engine/scene/Ref.h"

class IronEdge;
class MoveableObject;
class Obstacle;
class Star;

// Everything that stands and moves on the board, by kind and in the order in which it came. What leaves the board is
// gone from here at once, whether it falls with a piece, flies off or is destroyed.
//
// The level asks each MoveableObject what a slash does to it, and tells it of every cut, so that it needs to know no
// kind:
//     virtual SlashHit TestSlash(const Slash &) const;  the parts that hurt; all objects are asked for these first
//     virtual SlashHit TestBody(const Slash &) const;   the parts that stop a slash
//     virtual void OnBoardCut(const BoardCut &);        stay, be cut, ride with the piece or fly off
//     virtual void CutInAir(const Slash &);             a slash beside the board went Through
struct BoardObjects {
	std::vector<Ref<Star>> stars;
	std::vector<Ref<IronEdge>> ironEdges;
	std::vector<Ref<Obstacle>> obstacles;
	// Electric pods, flamethrowers and whatever else there is.
	std::vector<Ref<MoveableObject>> others;

	// All of them as they are now. The list is the caller's own: objects may come and go meanwhile.
	std::vector<Ref<MoveableObject>> All() const;
	void Remove(const MoveableObject &object);
};
