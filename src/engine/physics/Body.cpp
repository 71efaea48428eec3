/*
 * Keeps a Bullet rigid body in step with an object. Enabling creates it and adds it to the shared
 * PhysicsWorld; disabling removes and frees it. ApplyValues hands the fields and the object's
 * present place to Bullet before each push, twist and step, and AfterStep writes the simulated
 * place back.
 */
#include "engine/physics/Body.h"

#include "engine/physics/PhysicsWorld.h"
#include "engine/scene/Object.h"

Body::Body() = default;
Body::~Body() = default;

void Body::Describe(Description<Body> &d)
{
	d.Field("mass", &Body::mass);
	d.Field("gravity", &Body::gravity);
	d.Field("drag", &Body::drag);
	d.Field("spinDrag", &Body::spinDrag);
	d.Field("maxSpin", &Body::maxSpin);
	d.Field("passesThrough", &Body::passesThrough);
}

void Body::Enabled()
{
	if(!ball)
		ball = std::make_unique<btSphereShape>(.5f);
	rigid = std::make_unique<btRigidBody>(mass, nullptr, ball.get());
	rigid->setActivationState(DISABLE_DEACTIVATION);
	PhysicsWorld &world = PhysicsWorld::Get();
	world.bodies.push_back(this);
	EnterSimulation();
}

void Body::Disabled()
{
	PhysicsWorld &world = PhysicsWorld::Get();
	// Bullet holds a bare pointer to the body, so it must leave the simulation before it is freed.
	world.simulation.removeRigidBody(rigid.get());
	std::erase(world.bodies, this);
	rigid.reset();
}

void Body::EnterSimulation()
{
	touches = !passesThrough;
	PhysicsWorld::Get().simulation.addRigidBody(rigid.get(), btBroadphaseProxy::DefaultFilter,
		touches ? btBroadphaseProxy::DefaultFilter | btBroadphaseProxy::StaticFilter : 0);
}

void Body::ApplyValues()
{
	// touches holds the opposite of passesThrough as of the last entry, so equal values mean that
	// the flag has changed since. The filters are given on entry, hence leaving and entering
	// again.
	if(touches == passesThrough) {
		PhysicsWorld::Get().simulation.removeRigidBody(rigid.get());
		EnterSimulation();
	}
	PhysicsWorld::Get().ForgetContacts(*rigid);
	Collider *collider = Owner().Get<Collider>();
	btCollisionShape &shape = collider && collider->IsLive() ? collider->CenteredShape() : *ball;
	btVector3 inertia;
	shape.calculateLocalInertia(mass, inertia);
	middle = &shape == ball.get() ? vec3(0.f) : collider->middle * glm::abs(Owner().WorldScale());
	rigid->setCollisionShape(&shape);
	rigid->setWorldTransform(PlaceOf(Owner(), middle));
	rigid->setMassProps(mass, inertia);
	rigid->updateInertiaTensor();
	// Bullet turns this into a force with the mass set above. Adding a body gives it the world's
	// gravity, so this must also follow EnterSimulation.
	rigid->setGravity(ToBullet(gravity));
	rigid->setDamping(drag, spinDrag);
}

void Body::BeforeStep()
{
	ApplyValues();
	const btVector3 spin = rigid->getAngularVelocity();
	if(spin.length() > maxSpin)
		rigid->setAngularVelocity(spin.normalized() * maxSpin);
}

void Body::AfterStep()
{
	const btTransform &place = rigid->getWorldTransform();
	// Takes back the offset of ApplyValues: with middle (0, 1, 0) and no turn, a body at height 5
	// puts its object at height 4.
	Owner().SetWorldPosition(FromBullet(place * ToBullet(-middle)));
	Owner().SetWorldRotation(FromBullet(place.getRotation()));
}

void Body::Push(vec3 impulse)
{
	if(!rigid)
		return;
	ApplyValues();
	rigid->applyCentralImpulse(ToBullet(impulse));
}

void Body::Push(vec3 impulse, vec3 at)
{
	if(!rigid)
		return;
	ApplyValues();
	// Bullet wants the place relative to the centre of mass, which ApplyValues has just updated.
	rigid->applyImpulse(ToBullet(impulse), ToBullet(at) - rigid->getWorldTransform().getOrigin());
}

void Body::Twist(vec3 torqueImpulse)
{
	if(!rigid)
		return;
	ApplyValues();
	rigid->applyTorqueImpulse(ToBullet(torqueImpulse));
}

vec3 Body::Velocity() const
{
	return rigid ? FromBullet(rigid->getLinearVelocity()) : vec3(0.f);
}

void Body::SetVelocity(vec3 value)
{
	if(rigid)
		rigid->setLinearVelocity(ToBullet(value));
}

vec3 Body::Spin() const
{
	return rigid ? FromBullet(rigid->getAngularVelocity()) : vec3(0.f);
}

void Body::SetSpin(vec3 value)
{
	if(rigid)
		rigid->setAngularVelocity(ToBullet(value));
}
