/*
 * Builds Bullet shapes on demand and keeps them until Rebuild. The centered shape has its origin
 * in its own middle, as a Body needs it; the fitted one is a compound that holds it at its offset
 * from the object, for picking and for obstacles. Physics::Step decides through SetSolid whether a
 * collider stands in the simulation as an obstacle.
 */
#include "engine/physics/Collider.h"

#include "engine/physics/PhysicsWorld.h"
#include "engine/scene/Object.h"

namespace {

// Thinner than any real surface, so that shapes keep their size.
constexpr float SKIN = .001f;

vec3 MiddleOf(const MeshData &mesh)
{
	// Needs at least one position; FittedShape checks that before it calls.
	vec3 min = mesh.positions[0], max = min;
	for(const vec3 &position : mesh.positions) {
		min = glm::min(min, position);
		max = glm::max(max, position);
	}
	return (min + max) / 2.f;
}

std::unique_ptr<btCollisionShape> HullOf(const MeshData &mesh, vec3 middle)
{
	auto shape = std::make_unique<btConvexHullShape>();
	for(const vec3 &position : mesh.positions)
		shape->addPoint(ToBullet(position - middle), false);
	shape->optimizeConvexHull();
	return shape;
}

}

Collider::Collider() = default;
Collider::~Collider() = default;

void Collider::Describe(Description<Collider> &d)
{
	d.Field("shape", &Collider::shape);
	d.Field("center", &Collider::center);
	d.Field("size", &Collider::size);
	d.Field("canBeTouched", &Collider::canBeTouched);
}

void Collider::Enabled()
{
	PhysicsWorld::Get().colliders.push_back(this);
}

void Collider::Disabled()
{
	PhysicsWorld &world = PhysicsWorld::Get();
	SetSolid(world.simulation, false);
	std::erase(world.colliders, this);
}

void Collider::Rebuild()
{
	// The obstacle points to fitted and fitted points to centered, so they go in this order.
	SetSolid(PhysicsWorld::Get().simulation, false);
	fitted.reset();
	centered.reset();
}

btCollisionShape &Collider::FittedShape()
{
	if(!fitted) {
		middle = center;
		if(shape == Shape::Sphere)
			centered = std::make_unique<btSphereShape>(size.x / 2.f);
		else if(shape == Shape::Hull && hull && !hull->positions.empty()) {
			// With hull points from x = 0 to 4 and center.x = 1, the hull is built around 2 and
			// middle.x becomes 3.
			const vec3 hullMiddle = MiddleOf(*hull);
			centered = HullOf(*hull, hullMiddle);
			middle += hullMiddle;
		} else
			centered = std::make_unique<btBoxShape>(ToBullet(size / 2.f));
		// Bullet uses a sphere's margin as its radius, so it must stay as it is.
		if(shape != Shape::Sphere)
			centered->setMargin(SKIN);
		auto holder = std::make_unique<btCompoundShape>(false);
		holder->addChildShape(btTransform(btQuaternion::getIdentity(), ToBullet(middle)), centered.get());
		fitted = std::move(holder);
	}
	// The compound passes its scale on to centered and to the offset between them. Mirrored
	// objects have a negative scale, hence the absolute value.
	const btVector3 scale = ToBullet(glm::abs(Owner().WorldScale()));
	if(fitted->getLocalScaling() != scale)
		fitted->setLocalScaling(scale);
	return *fitted;
}

btCollisionShape &Collider::CenteredShape()
{
	FittedShape();
	return *centered;
}

void Collider::SetSolid(btDiscreteDynamicsWorld &world, bool solid)
{
	if(solid && !obstacle) {
		obstacle = std::make_unique<btCollisionObject>();
		obstacle->setCollisionShape(&FittedShape());
		obstacle->setWorldTransform(PlaceOf(Owner()));
		world.addCollisionObject(obstacle.get(), btBroadphaseProxy::StaticFilter);
	} else if(!solid && obstacle) {
		world.removeCollisionObject(obstacle.get());
		obstacle.reset();
	} else if(solid) {
		// Called only to bring the shape to the object's present scale.
		FittedShape();
		obstacle->setWorldTransform(PlaceOf(Owner()));
	}
}
