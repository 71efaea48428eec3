#pragma once

#include <vector>

#include <btBulletDynamicsCommon.h>

#include "engine/physics/Physics.h"

// What is live in the physics: for the sources of this folder alone.
struct PhysicsWorld {
	static PhysicsWorld &Get();

	// Contacts keep pointers into shapes, which may have been replaced since the last step.
	void ForgetContacts(btCollisionObject &object)
	{
		simulation.getPairCache()->cleanProxyFromPairs(object.getBroadphaseHandle(), &dispatcher);
	}

	btDefaultCollisionConfiguration configuration;
	btCollisionDispatcher dispatcher{&configuration};
	btDbvtBroadphase broadphase;
	btSequentialImpulseConstraintSolver solver;
	btDiscreteDynamicsWorld simulation{&dispatcher, &broadphase, &solver, &configuration};
	std::vector<Collider *> colliders;
	std::vector<Body *> bodies;
};

inline btVector3 ToBullet(vec3 v)
{
	return {v.x, v.y, v.z};
}
inline btQuaternion ToBullet(quat q)
{
	return {q.x, q.y, q.z, q.w};
}
inline vec3 FromBullet(const btVector3 &v)
{
	return {v.x(), v.y(), v.z()};
}
inline quat FromBullet(const btQuaternion &q)
{
	return {q.w(), q.x(), q.y(), q.z()};
}

// Where a point of the object lies, which is given in world units but unturned.
btTransform PlaceOf(const Object &object, vec3 point = vec3(0.f));
