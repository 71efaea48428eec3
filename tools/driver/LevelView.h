#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/base/Vectors.h"

// The running level as a player sees it, as text that stays the same until it plays differently.
namespace LevelView {

// How the level goes and what is on the board, by name; nothing where no level runs.
std::map<std::string, std::string> Tell();

// Where the first thing of that name is, in board units.
std::optional<vec2> Find(const std::string &name);

// Whether a slash there would now meet a pod, a flame, a blade, a ring or the like.
bool MeetsHazard(vec2 from, vec2 to);

// What has come onto the board or over it since the last call, each kind once: things, effects, popups. Nothing where
// no level runs.
std::string TakeAppeared();

}
