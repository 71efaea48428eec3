/*
 * Checks bars by the volume their triangles enclose, which comes out wrong if a face is missing or
 * turned inwards.
 */
#include "geometry/ObstacleShapeTool.h"

#include <gtest/gtest.h>

// Adds the signed volumes of the tetrahedra between the origin and the triangles. For a closed
// mesh the parts outside cancel out, wherever the origin lies.
static float Volume(const MeshData &mesh)
{
	float sum = 0.f;
	const std::vector<uint32_t> &corners = mesh.parts[0];
	const auto at = [&](size_t i) { return mesh.positions[corners[i]]; };
	for(size_t i = 0; i < corners.size(); i += 3)
		sum += glm::dot(at(i), glm::cross(at(i + 1), at(i + 2))) / 6.f;
	return sum;
}

// Only a closed body whose faces all look outwards has its volume.
TEST(ObstacleShapeToolTest, BarsAreClosed)
{
	// The end angles differ by 180 degrees, so the ends are parallel and the volume stays 2 * .5 *
	// .4 = .4.
	ObstacleShapeTool::Bar bar{.length = 2.f, .width = .5f, .height = .4f, .leftAngle = 45.f, .rightAngle = -135.f};
	EXPECT_NEAR(Volume(ObstacleShapeTool::Make(bar).mesh), .4f, 1e-5f);
	bar.pivot = {0.f, 1.f};
	const auto [mesh, corners] = ObstacleShapeTool::Make(bar);
	EXPECT_NEAR(Volume(mesh), .4f, 1e-5f);
	ASSERT_EQ(corners.size(), 4u);
	EXPECT_NEAR(corners[0].x, .25f, 1e-5f) << "the end is slanted";
	EXPECT_NEAR(corners[0].y, 0.f, 1e-5f);
	bar.radiusWidth = bar.radiusHeight = .1f;
	const float bevelled = Volume(ObstacleShapeTool::Make(bar).mesh);
	EXPECT_GT(bevelled, .3f);
	EXPECT_LT(bevelled, .4f);
}
