#pragma once

#include <functional>

#include "engine/scene/Sequence.h"

// Calls that come later.
namespace TweenTools {

enum class UpdateType { GameTime, RealTime };

// Call once after so many seconds, unless the owner is gone or what is returned was stopped by then. It belongs to no
// level, so that pausing the level's animations does not hold it up.
Sequence Invoke(Component *owner, std::function<void()> method, float time, UpdateType updateType);

}
