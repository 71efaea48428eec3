#pragma once

#include <map>
#include <string>
#include <vector>

#include "level/SpecialEventData.h"

// The trail that a map's levels lie along, through the worlds that they are played in. Every level has a step of its
// own and so has every roadblock, so that new levels find their places by themselves. Places are in units, from the
// middle of the map's lower edge.
class MapRoute {
public:
	// The land is a stack of pictures with the trail on them. Each has its template: a world's come in pairs, of which
	// the first winds to the right and the second to the left.
	static constexpr float pieceHeight = 10.24f, pieceWidth = 7.68f;

	MapRoute() = default;
	// worlds has the world of each level. A world begins with a piece of its own.
	MapRoute(const std::vector<std::string> &worlds, bool hasRoadblocks);
	// An event has land of its own, and says itself what lies where.
	explicit MapRoute(const std::vector<SpecialEventData::MapPoint> &points);

	int levelCount() const { return int(levels.size()); }
	vec2 LevelPlace(int level) const { return levels.at(size_t(level - 1)); }
	// Beside the level, where there is most room.
	vec2 ChestPlace(int level) const;
	// By the levels that they stand behind.
	const std::map<int, vec2> &roadblocks() const { return _roadblocks; }

	// The template of a piece; the last world has no end.
	std::string Land(int piece) const;
	// Another world begins there.
	bool IsBorder(int piece) const;

private:
	// The way through a world, for so many steps.
	std::vector<vec2> AddWorld(const std::string &world, size_t stepCount);

	struct Piece {
		std::string world;
		// 1 or 2.
		int number;
	};
	Piece PieceAt(int piece) const;

	std::vector<vec2> levels;
	std::map<int, vec2> chests; // those that an event has placed
	std::map<int, vec2> _roadblocks;
	std::vector<Piece> pieces;
};
