#pragma once

#include <memory>

#include "engine/base/MeshData.h"
#include "engine/base/NamedEnum.h"
#include "engine/scene/Describe.h"

class btCollisionObject;
class btCollisionShape;
class btDiscreteDynamicsWorld;

NAMED_ENUM(ColliderShape, Box, Sphere, Hull)

// The shape in which an object can be touched and, with a Body, be hit by others: a box, a circle's ball or the convex
// hull of a mesh. It follows its object.
class Collider : public Component {
public:
	Collider();
	~Collider() override;
	static void Describe(Description<Collider> &d);

	using Shape = ColliderShape;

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
	friend class Body;
	friend class Physics;

	// The shape at the object's present scale, seen from the object's place or from its own middle. Made on first use.
	btCollisionShape &FittedShape();
	btCollisionShape &CenteredShape();
	// Stand in the way of bodies, or no longer.
	void SetSolid(btDiscreteDynamicsWorld &world, bool solid);

	std::unique_ptr<btCollisionShape> centered, fitted; // fitted holds centered at its place
	vec3 middle{0.f};                                   // in the object's own units
	std::unique_ptr<btCollisionObject> obstacle;
};
