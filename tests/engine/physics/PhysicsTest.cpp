/*
 * Checks falling, spinning and resting bodies, and which collider a finger on the screen hits. The
 * tests build objects in the global world, move physics on in fixed steps of a sixtieth of a
 * second and compare places with what the laws of motion give. The world is emptied after each
 * test, so nothing is left for the next to collide with.
 */
#include "engine/physics/Physics.h"

#include <gtest/gtest.h>

#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/scene/Object.h"
#include "engine/scene/World.h"

namespace {

class PhysicsTest : public testing::Test {
protected:
	void TearDown() override { World::Clear(); }

	void Fall(int frames)
	{
		for(int i = 0; i < frames; ++i)
			Physics::Step(1.f / 60.f);
	}

	Collider &Box(vec3 place, vec3 size, const char *name = "box")
	{
		Object &object = Object::Create(name);
		object.SetPosition(place);
		auto &collider = object.Add<Collider>();
		collider.size = size;
		// The size is set after the collider was added, so the shape has to be built again.
		collider.Rebuild();
		return collider;
	}
};

TEST_F(PhysicsTest, PieceFallsAndTurnsAboutItsOwnMiddle)
{
	// The piece lies to the right of its object's place, as pieces of a board do.
	auto mesh = std::make_shared<MeshData>();
	for(float x : {2.f, 4.f})
		for(float y : {-1.f, 1.f})
			for(float z : {0.f, .5f})
				mesh->positions.emplace_back(x, y, z);
	Object &object = Object::Create("piece");
	auto &collider = object.Add<Collider>();
	collider.shape = ColliderShape::Hull;
	collider.hull = mesh;
	collider.Rebuild();
	auto &body = object.Add<Body>();
	// Without drag the spin stays at 2 radians a second, so a second later the object has turned
	// by 2 radians, about 115 degrees.
	body.spinDrag = 0.f;
	body.SetSpin(vec3(0.f, 0.f, 2.f));
	// Halfway between the corners above: x from 2 to 4, y from -1 to 1, z from 0 to .5.
	const vec3 middle(3.f, 0.f, .25f);

	Fall(60);

	// The object's own place swings around as it turns, so the middle is what must fall straight
	// down.
	const vec3 now = object.ToWorld(middle);
	EXPECT_NEAR(now.x, middle.x, .01f);
	// A second of free fall is 9.81 / 2, about 4.9. Moving in steps is off by some .08, hence the
	// tolerance.
	EXPECT_NEAR(now.y, -9.81f / 2.f, .1f);
	EXPECT_NEAR(glm::degrees(glm::angle(object.WorldRotation())), glm::degrees(2.f), 1.f);
}

TEST_F(PhysicsTest, OnlyBodiesThatTouchThingsStopOnThem)
{
	// Its top is at -2.5, so a box of size 1 comes to rest with its middle at -2.
	Box(vec3(0.f, -3.f, 0.f), vec3(10.f, 1.f, 10.f), "floor");
	for(bool passes : {true, false}) {
		Object &object = Box(vec3(0.f), vec3(1.f)).Owner();
		auto &body = object.Add<Body>();
		body.passesThrough = passes;
		Fall(120);
		if(passes)
			EXPECT_LT(object.WorldPosition().y, -10.f);
		else
			EXPECT_NEAR(object.WorldPosition().y, -2.f, .05f);
		// The first box must be gone before the second starts from the same place.
		object.Destroy();
	}
}

TEST_F(PhysicsTest, SpinIsCapped)
{
	auto &body = Box(vec3(0.f), vec3(1.f)).Owner().Add<Body>();
	body.gravity = vec3(0.f);
	body.Twist(vec3(0.f, 0.f, 400.f));
	Fall(2);
	EXPECT_LE(glm::length(body.Spin()), body.maxSpin + .01f);
}

TEST_F(PhysicsTest, FingerFindsTheNearestTouchableThingOfTheAskedLayers)
{
	Graphics::SetScreenSize(ivec2(640, 1136));
	Object &eye = Object::Create("camera");
	eye.SetPosition(vec3(0.f, 0.f, -10.f));
	auto &camera = eye.Add<Camera>();
	Collider &far = Box(vec3(1.f, 1.f, 2.f), vec3(1.f));
	Collider &near = Box(vec3(1.f, 1.f, 0.f), vec3(1.f));
	near.Owner().SetLayer(3);
	// The screen's middle is (320, 568), so the touch lies 100 to the side and 100 in height from
	// it, where both boxes are in line.
	const vec2 there(420.f, 668.f), elsewhere(100.f, 100.f);

	EXPECT_EQ(Physics::Pick(camera, there), &near);
	EXPECT_EQ(Physics::Pick(camera, elsewhere), nullptr);
	// Only the bit of layer 0 is set, which hides the near box in layer 3.
	camera.layers = 1u;
	EXPECT_EQ(Physics::Pick(camera, there), &far);
	camera.layers = ~0u;
	near.canBeTouched = false;
	EXPECT_EQ(Physics::Pick(camera, there), &far);
	near.canBeTouched = true;
	near.Owner().SetScale(.1f);
	// Twenty pixels off, the touch misses the shrunken near box and goes through to the far one.
	EXPECT_EQ(Physics::Pick(camera, there + vec2(20.f)), &far) << "colliders follow the object's scale";
	near.Owner().SetScale(1.f);
	near.Owner().SetActive(false);
	EXPECT_EQ(Physics::Pick(camera, there), &far);
}

}
