#include "map/MapRoute.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "level/Roadblock.h"

namespace {

constexpr size_t MOST_STEPS = 9; // in a piece
constexpr vec2 CHEST_SIDES[] = {
	{-1.3f, 0.f}, {1.3f, 0.f}, {-1.15f, -.55f}, {1.15f, -.55f}, {-1.15f, .5f}, {1.15f, .5f}};
constexpr float EDGE = 3.4f; // of the narrowest screen, and a little more
// A gate is high: it takes two steps, and stands a little in front of the first.
constexpr float GATE_DEPTH = .2f, GATE_WIDTH = 1.5f;

// The middle of a trail that winds to the right first.
vec2 TrailAt(float height)
{
	const float angle = height / MapRoute::pieceHeight * 2.f * std::numbers::pi_v<float>;
	return {1.5f * std::sin(angle) * (1.f - std::cos(angle)), height};
}

// The place after a share of a piece's trail, in steps of equal length.
vec2 Walk(float share)
{
	constexpr int PARTS = 64;
	static const std::array<float, PARTS + 1> lengths = [] {
		std::array<float, PARTS + 1> sums{};
		for(int i = 1; i <= PARTS; ++i)
			sums[i] = sums[i - 1] + glm::distance(TrailAt(MapRoute::pieceHeight * float(i - 1) / PARTS),
										TrailAt(MapRoute::pieceHeight * float(i) / PARTS));
		return sums;
	}();
	const float length = share * lengths.back();
	const auto next = std::upper_bound(lengths.begin() + 1, lengths.end() - 1, length);
	const float part = float(next - lengths.begin()) - (*next - length) / (*next - next[-1]);
	return TrailAt(MapRoute::pieceHeight * part / PARTS);
}

}

MapRoute::MapRoute(const std::vector<std::string> &worlds, bool hasRoadblocks)
{
	levels.resize(worlds.size());
	for(size_t first = 0, end = 0; first < worlds.size(); first = end) {
		// The first step of all is left free for what lies along the lower edge of the screen.
		std::vector<vec2 *> steps(first == 0 ? 1 : 0);
		for(; end < worlds.size() && worlds[end] == worlds[first]; ++end) {
			steps.push_back(&levels[end]);
			if(hasRoadblocks && !Roadblock::GetRoadblockId(int(end) + 1).empty())
				steps.insert(steps.end(), {&_roadblocks[int(end) + 1], nullptr});
		}
		const std::vector<vec2> places = AddWorld(worlds[first], steps.size());
		for(size_t i = 0; i < steps.size(); ++i)
			if(steps[i])
				*steps[i] = places[i];
	}
	for(auto &[level, place] : _roadblocks)
		place.y -= GATE_DEPTH;
}

MapRoute::MapRoute(const std::vector<SpecialEventData::MapPoint> &points)
{
	for(const SpecialEventData::MapPoint &point : points) {
		// They count from the middle of the lowest piece.
		const vec2 place = point.position + vec2(0.f, pieceHeight / 2.f);
		if(point.type == MapPointType::Chest)
			chests[point.level] = place;
		else if(point.level == levelCount() + 1)
			levels.push_back(place);
	}
}

std::vector<vec2> MapRoute::AddWorld(const std::string &world, size_t stepCount)
{
	const size_t pieceCount = (stepCount + MOST_STEPS - 1) / MOST_STEPS;
	std::vector<vec2> places;
	for(size_t i = 0; i < stepCount; ++i) {
		const float way = (float(i) + .5f) * float(pieceCount) / float(stepCount);
		const auto piece = size_t(way);
		const vec2 place = Walk(way - float(piece));
		places.emplace_back(piece % 2 ? -place.x : place.x, place.y + float(pieces.size() + piece) * pieceHeight);
	}
	for(size_t i = 0; i < pieceCount; ++i)
		pieces.push_back({world, int(i % 2) + 1});
	return places;
}

vec2 MapRoute::ChestPlace(int level) const
{
	if(const auto placed = chests.find(level); placed != chests.end())
		return placed->second;
	vec2 best{0.f};
	float most = 0.f;
	for(const vec2 side : CHEST_SIDES) {
		const vec2 place = LevelPlace(level) + side;
		float room = EDGE - std::abs(place.x);
		for(int other = std::max(level - 2, 1); other <= std::min(level + 2, int(levels.size())); ++other)
			room = std::min(room, glm::distance(place, LevelPlace(other)));
		if(const auto gate = _roadblocks.find(level); gate != _roadblocks.end())
			room = std::min(room, glm::distance(place, gate->second) - GATE_WIDTH / 2.f);
		if(room > most) {
			best = place;
			most = room;
		}
	}
	return best;
}

MapRoute::Piece MapRoute::PieceAt(int piece) const
{
	const int beyond = std::max(piece - int(pieces.size()) + 1, 0);
	Piece last = pieces.at(size_t(piece - beyond));
	last.number = (last.number - 1 + beyond) % 2 + 1;
	return last;
}

std::string MapRoute::Land(int piece) const
{
	const Piece land = PieceAt(piece);
	return "Land " + land.world + " " + std::to_string(land.number);
}

bool MapRoute::IsBorder(int piece) const
{
	return piece == 0 || PieceAt(piece).world != PieceAt(piece - 1).world;
}
