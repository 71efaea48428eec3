#pragma once

#include "engine/base/Tweens.h"

// The curves of Tweens as moves and templates name them: progress 0..1 in, eased progress out, 0 at 0 and 1 at 1.
namespace Ease {

using Curve = float (*)(float);

inline constexpr Curve Linear = Tweens::Linear;
inline constexpr Curve InSine = Tweens::SineEaseIn;
inline constexpr Curve OutSine = Tweens::SineEaseOut;
inline constexpr Curve InOutSine = Tweens::SineEaseInOut;
inline constexpr Curve InQuad = Tweens::QuadEaseIn;
inline constexpr Curve OutQuad = Tweens::QuadEaseOut;
inline constexpr Curve InOutQuad = Tweens::QuadEaseInOut;
inline constexpr Curve InCubic = Tweens::CubicEaseIn;
inline constexpr Curve OutCubic = Tweens::CubicEaseOut;
inline constexpr Curve InOutCubic = Tweens::CubicEaseInOut;
inline constexpr Curve InExpo = [](float t) { return Tweens::ExpoEaseIn(t) / .999f; };
inline constexpr Curve OutExpo = Tweens::ExpoEaseOut;
inline constexpr Curve InCirc = Tweens::CircEaseIn;
inline constexpr Curve OutCirc = Tweens::CircEaseOut;
inline constexpr Curve InBack = [](float t) { return Tweens::BackEaseIn(t); };
inline constexpr Curve OutBack = [](float t) { return Tweens::BackEaseOut(t); };
inline constexpr Curve InOutBack = [](float t) { return Tweens::BackEaseInOut(t); };
inline constexpr Curve OutBounce = Tweens::BounceEaseOut;
inline constexpr Curve OutElastic = [](float t) { return Tweens::ElasticEaseOut(t); };

// The curve of that name ("OutBack"), or none.
Curve Find(const char *name);

}
