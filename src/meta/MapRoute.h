#pragma once

#include <string_view>

#include "engine/base/Vectors.h"

// The trail that the levels of the main map lie along. It winds upwards without an end: every level has a step of its
// own and so has every roadblock, so that new levels find their places by themselves. Places are in units, from the
// middle of the map's lower edge.
namespace MapRoute {

// The pictures of the land, with the trail on them. Odd ones wind the other way round.
constexpr float pieceHeight = 10.24f, pieceWidth = 7.68f;

vec2 LevelPlace(int level);
vec2 RoadblockPlace(std::string_view roadblockId);
// Beside the level, where there is more room.
vec2 ChestPlace(int level);

}
