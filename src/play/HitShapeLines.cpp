/*
 * Outlines each hit shape of the level's objects with a thin band in the shape's colour, worked
 * out afresh on each draw.
 */
#include "play/HitShapeLines.h"

#include "engine/render/Band.h"
#include "play/GameController.h"

namespace {

constexpr float HIT_LINE_WIDTH = .02f;
constexpr int ABOVE_ALL_OBJECTS = 30;

}

void HitShapeLines::Init(GameController &newLevel)
{
	level = newLevel;
	order = ABOVE_ALL_OBJECTS;
}

// Things float all over the screen.
Bounds HitShapeLines::WorldBounds() const
{
	return {vec3(-10.f), vec3(10.f)};
}

void HitShapeLines::Draw(DrawList &list) const
{
	// Before Init there is no level, and nothing is drawn.
	for(const Ref<MoveableObject> &object : level ? level->AllObjects() : std::vector<Ref<MoveableObject>>())
		for(const HitShape &shape : object->HitShapes()) {
			Band band;
			const auto add = [&](vec2 corner) {
				band.points.push_back(
					{Owner().ToWorld(vec3(corner, object->GetShapeOnZ())), HIT_LINE_WIDTH, shape.color});
			};
			for(vec2 corner : shape.corners)
				add(corner);
			// The first corner comes again to close the outline.
			add(shape.corners.front());
			band.Draw(list, FillWith(nullptr), true, false);
		}
}
