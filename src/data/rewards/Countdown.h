#pragma once

#include <cstdint>
#include <string>

// What is shown of the time that is left, in seconds, in the player's language.
namespace Countdown {

// Two or three numbers: "1d 3h 20m", "3h 20m", "20m 14s".
std::string Exact(int64_t seconds);
// One rounded number: "2 days", "24 hours", "1 minute".
std::string Rough(int64_t seconds);

}
