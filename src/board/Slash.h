#pragma once

#include <string>
#include <vector>

#include "core/GameTypes.h"
#include "core/ShapePoint.h"

class RemovedShape;

// A straight stretch of the finger's way, in board units.
struct Slash {
	vec2 from{0.f};
	vec2 to{0.f};
	SlashType type = SlashType::Normal;
	// It runs beside the board, where it meets only what floats over it.
	bool isOutside = false;
};

// What a slash meets in an object's way.
struct SlashHit {
	enum class Effect {
		None,
		Through, // it touches the object and goes on; beside the board, the object is cut
		Iron,    // it glances off
		Damage,  // the player is hurt
	};

	Effect effect = Effect::None;
	// In the board's space.
	vec3 contact{0.f};
	// What the level's statistics call it: "FastStar", "IronEdge", "FireEdge".
	std::string name;

	bool StopsSlash() const { return effect >= Effect::Iron; }
};

// A cut of the board, as everything on the board is told of it. The piece has come off already and begins to fall.
struct BoardCut {
	vec2 from{0.f};
	vec2 to{0.f};
	// Stands across the board along the cut.
	Plane plane;
	RemovedShape &piece;
	// Where the piece was.
	std::vector<ShapePoint> removedPoints;
	// How the piece is pushed and turned, and by where it jumped; what goes with it jumps, too.
	vec3 force{0.f};
	vec3 torque{0.f};
	vec3 offset{0.f};

	bool TakesAway(vec2 place) const;
	// Whether the cut throws off what stood on the piece; after a soft one, it rides along.
	bool IsHard() const;
	// A push for something that is thrown off: harder than the piece's own, so that it flies ahead.
	vec3 RandomForceForKickedObject() const;
};
