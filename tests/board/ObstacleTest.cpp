#include "BoardTest.h"

#include "core/EventManager.h"
#include "engine/physics/Body.h"

namespace {

class ObstacleTest : public BoardTest {
protected:
	// A bar around its place.
	static LevelObstacleData Bar(vec2 position, vec2 halfSize, ObstacleType type = ObstacleType::Iron)
	{
		LevelObstacleData data;
		data.type = type;
		data.position = position;
		data.points = {vec3(-halfSize.x, halfSize.y, 0), vec3(halfSize.x, halfSize.y, 0),
			vec3(halfSize.x, -halfSize.y, 0), vec3(-halfSize.x, -halfSize.y, 0)};
		return data;
	}
};

TEST_F(ObstacleTest, LosesWhatLiesOnTheFallingPiece)
{
	LevelObstacleData data = Bar(vec2(0.f), vec2(.8f, .1f));
	data.angle = 90.f;
	const Ref<Obstacle> bar = keeper.AddObstacle(data);
	Cut(vec2(-3, -.5), vec2(3, -.5), vec2(0, 1));
	ASSERT_TRUE(bar);
	EXPECT_FALSE(bar->isDetached());
	EXPECT_NEAR(bar->shape().AreaPercentage(), 1.3f / 1.6f, .001f);
	EXPECT_TRUE(bar->shape().BoardOutline().PointIsInside(vec2(0, .7f)));
	EXPECT_FALSE(bar->shape().BoardOutline().PointIsInside(vec2(0, -.7f)));
}

}
