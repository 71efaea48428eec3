#pragma once

#include "shape/DynamicShape.h"

// A piece that was cut off an obstacle.
class RemovedObstacle : public DynamicShape {
public:
	// Fly off. It is gone once it has left the screen.
	void KnockOff(vec3 force, vec3 torque);
};

// The body of an obstacle: a slab that moves and turns over the board and can be cut like the board itself. Its own
// outline goes with it; the one on the board is what slashes and stars meet.
class ObstacleShape : public DynamicShape {
public:
	// From a clockwise outline around the obstacle's place.
	void Init(const std::vector<vec3> &points, const Materials &someMaterials, const MeshCreatorSettings &meshSettings);

	const ShapeOutline &BoardOutline() const { return boardOutline; }
	void UpdateShapePointsByPositionAndAngle(vec2 position, float angle);

	// Cut it along a line on the board. What comes off is the half that lies on this part of the board, or without one
	// the smaller half. Gives the piece, which has no parent yet, or none when the line misses the shape.
	RemovedObstacle *Slice(vec2 point1, vec2 point2, const std::vector<ShapePoint> &removedPart);
	// Cut its mesh along a plane in the world that stands on that line. The piece is only a picture, and the shape's
	// slab stays whole: from then on, only planes may cut it.
	Object *Slice(vec2 point1, vec2 point2, const Plane &slicePlane, const std::vector<ShapePoint> &removedPart);

	// The share that is left, 0..1.
	float AreaPercentage() const { return outline.Area() / originalArea; }
	vec2 ToBoard(vec2 local) const;

private:
	vec2 ToOwn(vec2 onBoard) const;
	std::optional<ShapeOutline::Slices> GetSlices(vec2 point1, vec2 point2) const;
	// Whether the second half comes off.
	bool DoesFirstStay(const ShapeOutline::Slices &slices, const std::vector<ShapePoint> &removedPart) const;
	// Show the outline on the board as it is now.
	void UpdateBoardOutline();

	ShapeOutline boardOutline;
	vec2 position{0.f};
	float angle = 0.f;
	float originalArea = 1.f;
};
