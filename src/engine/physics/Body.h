#pragma once

#include <memory>

#include "engine/physics/Collider.h"

class btRigidBody;

// Lets an object fall, fly and tumble. Its place then follows the physics; an object that is moved by hand goes on
// from there. Changed values count from the next push or step.
class Body : public Component {
public:
	Body();
	~Body() override;
	static void Describe(Description<Body> &d);

	float mass = 1.f;
	vec3 gravity{0.f, -9.81f, 0.f};
	float drag = 0.f, spinDrag = .05f; // share of the speed that is lost in a second
	float maxSpin = 7.f;               // radians a second
	// It passes through everything; most flying pieces do.
	bool passesThrough = true;

	void Push(vec3 impulse);
	// The same at a place in the world, which also makes the body spin.
	void Push(vec3 impulse, vec3 at);
	void Twist(vec3 torqueImpulse);
	vec3 Velocity() const;
	void SetVelocity(vec3 value);
	// Radians a second about each axis.
	vec3 Spin() const;
	void SetSpin(vec3 value);

protected:
	void Enabled() override;
	void Disabled() override;

private:
	friend class Physics;

	void EnterSimulation();
	void ApplyValues();
	void BeforeStep();
	void AfterStep();

	std::unique_ptr<btCollisionShape> ball; // stands in for a missing collider
	std::unique_ptr<btRigidBody> rigid;
	bool touches = false;
	vec3 middle{0.f}; // the centre of mass as seen from the object's place, unturned
};
