#include "meta/MapRoute.h"

#include <cmath>
#include <numbers>

#include "level/Roadblock.h"

namespace {

// The steps of one piece, evenly spread along its trail.
constexpr float heights[] = {.75f, 1.97f, 3.11f, 4.35f, 5.12f, 5.89f, 7.13f, 8.27f, 9.49f};
constexpr int stepCount = std::size(heights);
constexpr float chestDistance = 1.3f;
// A gate is high: it stands nearer to the level before it.
constexpr float gateDepth = .45f;

vec2 StepPlace(int step)
{
	const int piece = step / stepCount;
	const float height = heights[step % stepCount];
	const float angle = height / MapRoute::pieceHeight * 2.f * std::numbers::pi_v<float>;
	const float x = 1.5f * std::sin(angle) * (1.f - std::cos(angle));
	return {piece % 2 ? -x : x, height + piece * MapRoute::pieceHeight};
}

// The first step is left free for what lies along the lower edge of the screen.
int StepOfLevel(int level)
{
	return level + Roadblock::NeededRoadblockPass(level);
}

}

vec2 MapRoute::LevelPlace(int level)
{
	return StepPlace(StepOfLevel(level));
}

vec2 MapRoute::RoadblockPlace(std::string_view roadblockId)
{
	return StepPlace(StepOfLevel(Roadblock::GetRoadblockLevel(roadblockId)) + 1) - vec2(0.f, gateDepth);
}

vec2 MapRoute::ChestPlace(int level)
{
	const vec2 place = LevelPlace(level);
	return place + vec2(place.x > 0.f ? -chestDistance : chestDistance, 0.f);
}
