#pragma once

#include <string>

#include "engine/base/Vectors.h"

namespace UtilsNP {

// Let six of what that picture shows fly from a place to another, above everything; both are in the world. They need
// a second and a quarter.
void AnimateCoins(vec3 from, vec3 to, const std::string &sprite);

// Let one fly, in the scene's own layer and within half a second.
void Fly(const std::string &sprite, vec3 from, vec3 to);

}
