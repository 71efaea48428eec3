#pragma once

#include <functional>

#include "engine/scene/Sequence.h"

// After so many seconds, something on the map screen opens before the player's eyes: it leaps up in a shower of sparks
// and becomes what unlock makes it.
void PlayUnlockAnimation(Component &owner, float delay, std::function<void()> unlock);
