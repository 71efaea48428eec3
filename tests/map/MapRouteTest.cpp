/*
 * Builds a route for 75 levels in three worlds and checks its geometry: the land under each level,
 * the gaps between neighbouring steps, and the room around chests.
 */
#include "map/MapRoute.h"

#include <gtest/gtest.h>

TEST(MapRoute, LeadsThroughEachWorldInItsOwnLand)
{
	std::vector<std::string> worlds(8, "Bamboo");
	worlds.insert(worlds.end(), 42, "Lacquer");
	worlds.insert(worlds.end(), 25, "Cherry");
	const MapRoute route(worlds, true);
	ASSERT_EQ(route.roadblocks().size(), 3u);

	std::vector<vec2> steps;
	for(int level = 1; level <= int(worlds.size()); ++level) {
		const vec2 place = route.LevelPlace(level);
		// Dividing the height by pieceHeight gives the index of the land piece, whose name has to
		// contain the level's world.
		EXPECT_NE(route.Land(int(place.y / MapRoute::pieceHeight)).find(worlds[level - 1]), std::string::npos) << level;
		steps.push_back(place);
		// A gate is stored under the level before it, so it is pushed right after that level to
		// keep the steps in walking order.
		if(const auto gate = route.roadblocks().find(level); gate != route.roadblocks().end())
			steps.push_back(gate->second);
	}
	for(int level = 10; level <= 70; level += 10)
		for(const vec2 step : steps)
			EXPECT_GT(glm::distance(route.ChestPlace(level), step), .95f) << level;
	for(size_t i = 1; i < steps.size(); ++i) {
		EXPECT_GT(steps[i].y, steps[i - 1].y);
		EXPECT_GT(glm::distance(steps[i], steps[i - 1]), .7f) << i;
		EXPECT_LT(glm::distance(steps[i], steps[i - 1]), 3.6f) << i;
	}
	EXPECT_EQ(route.Land(0), "Land Bamboo 1");
	EXPECT_EQ(route.Land(1), "Land Lacquer 1");
	EXPECT_TRUE(route.IsBorder(1));
	EXPECT_FALSE(route.IsBorder(2));
	// There is always more land.
	EXPECT_NE(route.Land(100), route.Land(101));
}
