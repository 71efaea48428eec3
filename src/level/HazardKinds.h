#pragma once

#include <string_view>
#include <tuple>
#include <vector>

#include "level/LevelStageData.h"

// Those on the board bounce off its edge and fall with what is cut off; the others fly over everything.
enum class MovesOver { Board, Screen };

// A kind of thing that stands in the player's way: where a stage keeps it, what its list is called in level files, and
// what the tools call one of them.
template<class Record>
struct HazardKind {
	std::vector<Record> LevelStageData::*list;
	MovesOver ground;
	std::string_view tag;
	std::string_view name;
};

// All there are, in the order in which files list them. Level files are read by this, and whatever shows, checks or
// plays a stage goes through it with ForEachHazardKind.
inline constexpr std::tuple HAZARD_KINDS{
	HazardKind{&LevelStageData::obstacles, MovesOver::Board, "obs", "Obstacle"},
	HazardKind{&LevelStageData::electricPods, MovesOver::Board, "epods", "Pod"},
	HazardKind{&LevelStageData::flamethrowers, MovesOver::Board, "fts", "Flamethrower"},
	HazardKind{&LevelStageData::windBlades, MovesOver::Board, "wnds", "Wind Blade"},
	HazardKind{&LevelStageData::deathRings, MovesOver::Screen, "drs", "Death Ring"},
	HazardKind{&LevelStageData::deathSticks, MovesOver::Screen, "dss", "Death Stick"},
	HazardKind{&LevelStageData::dragons, MovesOver::Screen, "drgs", "Dragon"},
};

// Call visit with the stage's list of each kind.
template<class Stage, class Visit>
void ForEachHazardKind(Stage &stage, const Visit &visit)
{
	std::apply([&](const auto &...kinds) { (visit(stage.*kinds.list), ...); }, HAZARD_KINDS);
}

// A rule for each kind, as the visit above: a kind without one does not compile.
template<class... Rule>
struct HazardRules : Rule... {
	using Rule::operator()...;
};

template<class Record>
constexpr bool Flies(const Record &)
{
	return std::get<HazardKind<Record>>(HAZARD_KINDS).ground == MovesOver::Screen;
}
