#pragma once

#include "board/BoardObjects.h"
#include "core/GameTypes.h"
#include "engine/base/Vectors.h"

class BoundaryShape;
struct PathData;

// The component that runs a board. The things on it ask him for each other, and tell him when they come and go.
class BoardKeeper {
public:
	virtual ~BoardKeeper() = default;

	virtual BoundaryShape &boundaryShape() const = 0;
	const std::vector<Ref<Star>> &stars() const { return objects.stars; }
	const std::vector<Ref<IronEdge>> &ironEdges() const { return objects.ironEdges; }
	const std::vector<Ref<Obstacle>> &obstacles() const { return objects.obstacles; }
	const std::vector<Ref<MoveableObject>> &others() const { return objects.others; }

	// Put another star on the board. None when its kind has no template.
	virtual Star *AddStar(
		StarType type, vec2 position, float angle, const PathData &path, bool changing, float scale) = 0;
	// Take a star over that was made by another one. One that is listed already stays as it is.
	virtual void AddStar(Star &star) = 0;
	// Forget what leaves the board on its own. Every object tells this itself, from its Detach.
	virtual void DetachObject(MoveableObject &object) = 0;
	// Destroy it.
	virtual void RemoveObject(MoveableObject &object) = 0;

	// A cut went through it. The name is what the level's statistics call it: "IronObstacle", "BambooStar".
	virtual void ObjectSliced(const std::string &name) = 0;
	// Shake the board and, half as much, the background.
	virtual void Shake(float magnitude, float time, bool shakeBackground = true, float maxMagnitudeTime = 0.f,
		bool useUnscaledTime = false) = 0;

protected:
	BoardObjects objects;
};
