/*
 * Steps the simulation for all live bodies at once and finds the collider under a pixel. Both work
 * on the lists in PhysicsWorld, which colliders and bodies join when enabled and leave when
 * disabled. Picking tests each collider's shape directly, so it does not depend on which of them
 * are obstacles at the moment.
 */
#include "engine/physics/Physics.h"

#include <algorithm>

#include "engine/physics/PhysicsWorld.h"
#include "engine/render/Camera.h"
#include "engine/render/ClipBox.h"
#include "engine/scene/Object.h"
#include "engine/scene/Template.h"

PhysicsWorld &PhysicsWorld::Get()
{
	static PhysicsWorld world;
	return world;
}

btTransform PlaceOf(const Object &object, vec3 point)
{
	// Turning the point by a quaternion keeps its length only if that has length 1.
	const quat rotation = glm::normalize(object.WorldRotation());
	return btTransform(ToBullet(rotation), ToBullet(object.WorldPosition() + rotation * point));
}

void Physics::Step(float seconds)
{
	PhysicsWorld &world = PhysicsWorld::Get();
	if(world.bodies.empty())
		return;
	const bool anyCollides = std::ranges::any_of(world.bodies, [](const Body *body) { return !body->passesThrough; });
	// Obstacles are needed only while some body can hit them. An object with a Body gets none, or
	// the body would collide with its own obstacle.
	for(Collider *collider : world.colliders)
		collider->SetSolid(world.simulation, anyCollides && !collider->Owner().Get<Body>());
	for(Body *body : world.bodies)
		body->BeforeStep();
	// With 0 substeps, Bullet makes a single step of exactly this length.
	world.simulation.stepSimulation(seconds, 0);
	for(Body *body : world.bodies)
		body->AfterStep();
}

// Whether no clip box above the object cuts it off at that place.
static bool IsSeen(const Object &object, vec3 place)
{
	for(const ClipBox *box : ClipBox::All()) {
		const Bounds window = box->WorldBounds();
		const bool isInside = glm::all(glm::greaterThanEqual(vec2(place), vec2(window.min))) &&
							  glm::all(glm::lessThanEqual(vec2(place), vec2(window.max)));
		// The walk begins at the object itself, so a clip box on it counts too.
		for(const Object *above = &object; above && !isInside; above = above->Parent())
			if(above == &box->Owner())
				return false;
	}
	return true;
}

Collider *Physics::Pick(const Camera &camera, vec2 screen)
{
	const auto [start, direction] = camera.Ray(screen);
	const btVector3 from = ToBullet(start);
	const btVector3 to = ToBullet(start + direction * camera.farthest);
	const btTransform rayFrom(btQuaternion::getIdentity(), from);
	const btTransform rayTo(btQuaternion::getIdentity(), to);
	btCollisionWorld::ClosestRayResultCallback hit(from, to);

	Collider *nearest = nullptr;
	for(Collider *collider : PhysicsWorld::Get().colliders) {
		// The layer number selects a bit: layer 3 is shown if camera.layers contains 8.
		if(!collider->canBeTouched || !(1u << collider->Owner().Layer() & camera.layers))
			continue;
		btCollisionObject object;
		btCollisionShape &shape = collider->FittedShape();
		// A hit that is cut off gives this fraction back, so that it hides nothing behind it:
		// after a clipped hit at .2, a visible one at .5 still counts.
		const float before = hit.m_closestHitFraction;
		btCollisionWorld::rayTestSingle(rayFrom, rayTo, &object, &shape, PlaceOf(collider->Owner()), hit);
		if(hit.m_closestHitFraction == before)
			continue;
		// What is cut off from sight cannot be touched.
		if(IsSeen(collider->Owner(), glm::mix(start, start + direction * camera.farthest, hit.m_closestHitFraction)))
			nearest = collider;
		else
			hit.m_closestHitFraction = before;
	}
	return nearest;
}

const std::vector<Collider *> &Physics::LiveColliders()
{
	return PhysicsWorld::Get().colliders;
}

void RegisterPhysics()
{
	RegisterComponent<Collider>("Collider");
	Template::RegisterElement("collider", "Collider");
	RegisterComponent<Body>("Body");
}
