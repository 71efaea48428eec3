#pragma once

#include <memory>

#include "engine/base/MeshData.h"
#include "engine/scene/Component.h"

// The shape in which an object can be touched and, with a Body, be hit by others: a box, a circle's ball or the convex
// hull of a mesh.
class Collider : public Component {
public:
	enum class Shape { Box, Sphere, Hull };

	Shape shape = Shape::Box;
	vec3 center{0.f};
	vec3 size{1.f}; // the box, or x as the sphere's diameter
	std::shared_ptr<const MeshData> hull;
	bool canBeTouched = true;

	// After changing the values above.
	void Rebuild();

protected:
	void Enabled() override;
	void Disabled() override;

private:
	friend class Physics;
	std::shared_ptr<void> body;
};

// Lets an object fall, fly and tumble. Its place then follows the physics.
class Body : public Component {
public:
	float mass = 1.f;
	vec3 gravity{0.f, -9.81f, 0.f};
	float drag = 0.f, spinDrag = .05f;
	float maxSpin = 7.f; // radians a second
	// It passes through everything; most flying pieces do.
	bool passesThrough = true;

	void Push(vec3 impulse);
	void Push(vec3 impulse, vec3 at);
	void Twist(vec3 torqueImpulse);
	vec3 Velocity() const { return velocity; }
	void SetVelocity(vec3 value) { velocity = value; }
	vec3 Spin() const { return spin; }
	void SetSpin(vec3 value) { spin = value; }

private:
	friend class Physics;
	vec3 velocity{0.f}, spin{0.f};
	std::shared_ptr<void> state;
};

class Camera;

class Physics {
public:
	static void Step(float seconds);
	// The touchable collider that is nearest to the camera under a pixel, among the layers in the mask, or none.
	static Collider *Pick(const Camera &camera, vec2 screen, uint32_t layers = ~0u);
};
