/*
 * Gives devices a round housing that blocks slashes while they stand on the board, and a hovering
 * motion once they are loose. The change comes with a cut that takes away their place.
 */
#include "board/Machine.h"

#include "core/Math.h"
#include "shape/BoundaryShape.h"

void Machine::Describe(Description<Machine> &d)
{
	d.Base<MoveableObject>();
	d.Field("bodyName", &Machine::bodyName);
	d.Field("alwaysFlies", &Machine::alwaysFlies);
	d.Optional("cloud", &Machine::cloud);
}

void Machine::Init(
	BoardKeeper *keeper, BoundaryShape &shape, const LevelObjectData &start, float velocityAngle, float rotationAngle)
{
	SetWalls(Walls::Board, RADIUS);
	MoveableObject::Init(keeper, shape, shape.OthersContainer(), start, velocityAngle, rotationAngle);
	if(cloud)
		cloud->SetActive(unbinded());
}

SlashHit Machine::TestBody(const Slash &slash) const
{
	vec2 place;
	if(slash.isOutside || unbinded() || !Math::CircleCollidesSegment(position(), RADIUS, slash.from, slash.to, place))
		return {};
	return {SlashHit::Effect::Iron, vec3(place, Owner().Position().z), bodyName};
}

void Machine::OnBoardCut(const BoardCut &cut)
{
	if(unbinded() || !cut.TakesAway(position()))
		return;
	// A soft cut lets the device ride on the falling piece, unless it always flies.
	if(cut.IsHard() || alwaysFlies)
		KnockOff(cut, {.2f, .3f});
	else
		RideWith(cut);
}

void Machine::UpdateTransform(float delta)
{
	MoveableObject::UpdateTransform(delta);
	if(!unbinded())
		return;
	hover.Advance(delta);
	// The offset is added to the plain position afresh, so bobbing never builds up into a drift.
	Owner().SetPosition(vec3(position(), GetShapeOnZ()) + hover.Offset());
	Owner().SetAngle(rotationAngle() + hover.Sway());
}
