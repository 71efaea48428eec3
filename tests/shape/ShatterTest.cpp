/*
 * Splits a box by a plane and checks that the pieces replace it in place and fly apart.
 */
#include "engine/physics/Body.h"
#include "engine/render/MeshShapes.h"
#include "engine/scene/SceneTest.h"
#include "shape/ShatteredObjectPiece.h"

namespace {

class ShatterTest : public SceneTest {};

TEST_F(ShatterTest, BreaksAThingWhereItStands)
{
	Object &thing = Object::Create("box");
	thing.SetPosition(vec3(3, 0, 0));
	thing.SetScale(2.f);
	MeshRenderer &model = thing.Add<MeshRenderer>();
	model.mesh = std::make_shared<Mesh>(MeshShapes::Box(vec3(1.f)));

	// Upright at x = 3.5, a quarter from the right side.
	const std::vector<Ref<Object>> pieces = Shatter(model, {vec3(1, 0, 0), -3.5f});
	EXPECT_TRUE(thing.IsGone());
	ASSERT_EQ(pieces.size(), 2u);
	// Scaled by 2 around x = 3, the box reaches from 2 to 4, so the pieces are .5 and 1.5 wide,
	// the one beyond the plane first.
	EXPECT_FLOAT_EQ(pieces[0]->Get<MeshRenderer>()->WorldBounds().min.x, 3.5f);
	EXPECT_FLOAT_EQ(pieces[1]->Get<MeshRenderer>()->WorldBounds().Size().x, 1.5f);
	EXPECT_LT(pieces[0]->Get<Body>()->Velocity().x * pieces[1]->Get<Body>()->Velocity().x, 0.f);

	// This plane lies at x = -9 and misses the piece, which therefore comes back as one.
	EXPECT_EQ(Shatter(*pieces[0]->Get<MeshRenderer>(), {vec3(1, 0, 0), 9.f}).size(), 1u);
}

}
