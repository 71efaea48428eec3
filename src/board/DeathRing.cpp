/*
 * Runs a drifting ring that is tested as a circle and breaks in two when cut. Init builds the
 * torus and starts the cycle, whose burning state decides whether TestSlash or TestBody may
 * answer. OnBoardCut and CutInAir both end in Break, which detaches the ring, shatters its mesh
 * and destroys the object.
 */
#include "board/DeathRing.h"

#include "core/Math.h"
#include "engine/base/Random.h"
#include "engine/render/MeshShapes.h"
#include "shape/BoundaryShape.h"
#include "shape/ShatteredObjectPiece.h"

namespace {

constexpr float RING_THICKNESS = .13f;
// Flames a second and unit of the radius.
constexpr float RING_FLAMES = 500.f;

}

void DeathRing::Describe(Description<DeathRing> &d)
{
	d.Base<MoveableObject>();
	d.Field("ring", &DeathRing::ring);
}

void DeathRing::Init(BoardKeeper *keeper, BoundaryShape &board, const LevelDeathRingData &data)
{
	radius = data.radius;
	speed = data.speed;
	// The band's middle runs half a thickness inside radius, so that its outer edge is the circle
	// IsMetBy tests: for 1.5 that is 1.435 + .065.
	ring->mesh = std::make_shared<Mesh>(MeshShapes::Torus(radius - RING_THICKNESS / 2.f, RING_THICKNESS));
	UpdateSizes();
	SetWalls(Walls::Screen, radius);
	LevelObjectData start = data;
	start.unbinded = true;
	MoveableObject::Init(keeper, board, board.OthersContainer(), start, data.angle, 0.f);

	// The tests, UpdateLogic and Detach dereference cycle unchecked, so Init has to come before
	// them.
	cycle = Owner().Add<ActionModeCycle>();
	const auto anyPlace = [this] {
		return Math::RotateVector(vec3(radius - RING_THICKNESS * Random::Value(), 0.f, 0.f), Random::Range(0.f, 360.f));
	};
	cycle->Start(data.settings, *this, *ring, anyPlace, radius * RING_FLAMES);
}

void DeathRing::UpdateLogic(float delta)
{
	MoveableObject::UpdateLogic(delta);
	cycle->Advance(delta);
}

bool DeathRing::IsMetBy(vec2 from, vec2 to, vec3 &place) const
{
	vec2 contact;
	const bool isMet = Math::CircleCollidesSegment(position(), radius, from, to, contact);
	// The contact means something only when the result is true.
	place = vec3(contact, Owner().Position().z);
	return isMet;
}

SlashHit DeathRing::TestSlash(const Slash &slash) const
{
	vec3 place;
	if(!cycle->isBurning() || !IsMetBy(slash.from, slash.to, place))
		return {};
	return {SlashHit::Effect::Damage, place, "DeathRing_FireOn"};
}

SlashHit DeathRing::TestBody(const Slash &slash) const
{
	vec3 place;
	if(cycle->isBurning() || !IsMetBy(slash.from, slash.to, place))
		return {};
	const bool isThrough = slash.type == SlashType::PowerSlash;
	return {isThrough ? SlashHit::Effect::Through : SlashHit::Effect::Iron, place, "DeathRing"};
}

void DeathRing::OnBoardCut(const BoardCut &cut)
{
	vec3 place;
	if(IsMetBy(cut.from, cut.to, place))
		Break(cut.from, cut.to);
}

void DeathRing::CutInAir(const Slash &slash)
{
	// No test for a crossing here, unlike OnBoardCut: the slash has already gone through the ring.
	Break(slash.from, slash.to);
}

void DeathRing::Break(vec2 from, vec2 to)
{
	if(keeper())
		keeper()->ObjectSliced("DeathRing");
	Detach();
	const vec2 across = glm::normalize(Math::GetVectorPerpendicular(to - from));
	ring->Owner().SetParent(boundaryShape().Owner().Parent());
	// The plane takes its direction from the slash but runs through the ring's centre, so the ring
	// breaks into halves wherever it was hit.
	Shatter(*ring, {vec3(across, 0.f), -glm::dot(across, vec2(ring->Owner().WorldPosition()))},
		{.force = vec3(2.f, 3.f, -1.5f), .torque = vec3(2.f, 2.f, 4.f)});
	Destroy();
}

void DeathRing::Detach()
{
	cycle->Stop();
	MoveableObject::Detach();
}
