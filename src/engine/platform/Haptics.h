#pragma once

#include <functional>

// What the hand feels: a game controller, or a mouse, that can shake.
namespace Haptics {

using Pulse = std::function<void(float strength, float seconds)>; // strength 0..1

// Take the first such device. None when there is none, or no window.
Pulse Open();

}
