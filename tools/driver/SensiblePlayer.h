#pragma once

#include <nlohmann/json.hpp>
#include <optional>

#include "engine/base/Vectors.h"

// A player who looks at the board and slashes where it is safe.
namespace SensiblePlayer {

struct Line {
	vec2 from;
	vec2 to;
};

// The slash that takes the most and keeps clear of everything, or none when it is better to wait. The board is told as
// the running level tells it: its outline, stars and obstacles. Other hazards are looked up there.
std::optional<Line> PickSlash(const nlohmann::json &board);

}
