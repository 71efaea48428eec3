#pragma once

#include <functional>

#include "engine/base/NamedEnum.h"

// Short pulses that the hand feels. They stand in for sound effects while those are off, on devices that can pulse.
namespace HapticFeedback {

NAMED_ENUM(ImpactType, Light, Medium, Heavy)

// Start with what makes the device pulse; none on a device that cannot, where every later call does nothing.
void Init(std::function<void(ImpactType)> generator, std::function<bool()> isSoundEnabled);

// One pulse, if sound is off.
void Impact(ImpactType type);

}
