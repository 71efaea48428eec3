#include "engine/physics/Physics.h"

#include <algorithm>

#include "engine/physics/PhysicsWorld.h"
#include "engine/render/Camera.h"
#include "engine/scene/Object.h"
#include "engine/scene/Template.h"

PhysicsWorld &PhysicsWorld::Get()
{
	static PhysicsWorld world;
	return world;
}

btTransform PlaceOf(const Object &object, vec3 point)
{
	const quat rotation = glm::normalize(object.WorldRotation());
	return btTransform(ToBullet(rotation), ToBullet(object.WorldPosition() + rotation * point));
}

void Physics::Step(float seconds)
{
	PhysicsWorld &world = PhysicsWorld::Get();
	if(world.bodies.empty())
		return;
	const bool anyCollides = std::ranges::any_of(world.bodies, [](const Body *body) { return !body->passesThrough; });
	for(Collider *collider : world.colliders)
		collider->SetSolid(world.simulation, anyCollides && !collider->Owner().Get<Body>());
	for(Body *body : world.bodies)
		body->BeforeStep();
	world.simulation.stepSimulation(seconds, 0);
	for(Body *body : world.bodies)
		body->AfterStep();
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
		if(!collider->canBeTouched || !(1u << collider->Owner().Layer() & camera.layers))
			continue;
		btCollisionObject object;
		btCollisionShape &shape = collider->FittedShape();
		const float before = hit.m_closestHitFraction;
		btCollisionWorld::rayTestSingle(rayFrom, rayTo, &object, &shape, PlaceOf(collider->Owner()), hit);
		if(hit.m_closestHitFraction < before)
			nearest = collider;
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
