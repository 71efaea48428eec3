#pragma once

#include <cstdint>

#include "engine/base/Vectors.h"

// The program's one source of chance. Seed it, and the same calls give the same results.
namespace Random {

void Seed(uint64_t seed);

// A number from min to max, both included.
float Range(float min, float max);

// A whole number from min to max, max excluded; min when the range is empty.
int Range(int min, int max);

// 0..1, both included.
float Value();

// A point inside the unit circle, evenly spread.
vec2 InsideUnitCircle();

}
