/*
 * Maps the progress t of a movement, from 0 to 1, to how far the value has come. The functions
 * keep no state. Many out and in-out forms are built from an in curve by TurnAround and InThenOut.
 * Back and Elastic curves leave the range from 0 to 1 on their way, so callers must not count on
 * it.
 */
#include "engine/base/Tweens.h"

#include <cmath>

namespace {

constexpr float PI = 3.1415927f;
constexpr float PI_X2 = 6.2831855f;
// With this value BackEaseIn dips to about -0.1 near t = 0.42.
constexpr float SWING_BACK = 1.70158f;

using Curve = float (*)(float);

// Most curves end as they begin, turned around, and do one after the other in their in-out form.
float TurnAround(Curve curve, float t)
{
	return 1.f - curve(1.f - t);
}

float InThenOut(Curve in, float t)
{
	// Each half runs at double speed and half height: with Power<2>, t = 0.25 gives 0.25 / 2 =
	// 0.125 and t = 0.75 gives 0.875.
	return t < .5f ? in(2.f * t) / 2.f : 1.f - in(2.f - 2.f * t) / 2.f;
}

template<int power>
float Power(float t)
{
	float result = t;
	for(int i = 1; i < power; ++i)
		result *= t;
	return result;
}

// A swing that dies away; its size and its place on the wave at t = 0.
struct Swing {
	float amplitude;
	float period;
	float shift;

	// The amplitude is at least 1, since asin takes nothing above 1. The shift makes At(0) come to
	// -1 whatever the amplitude, which the elastic curves need to meet their ends; amplitude 2 and
	// period 0.3 give a shift of 0.025. It reads the other two members, so it must be declared
	// after them.
	Swing(float custom1, float custom2, float usualPeriod)
		: amplitude(custom1 < 1.f ? 1.f : custom1), period(custom2 == 0.f ? usualPeriod : custom2),
		  shift(custom1 < 1.f ? period / 4.f : period / PI_X2 * std::asin(1.f / amplitude))
	{
	}

	float At(float t) const { return amplitude * std::sin((t - shift) * PI_X2 / period); }
};

}

float Tweens::Linear(float t)
{
	return t;
}

float Tweens::SineEaseIn(float t)
{
	return 1.f - std::cos(t * PI / 2.f);
}

float Tweens::SineEaseOut(float t)
{
	return std::sin(t * PI / 2.f);
}

float Tweens::SineEaseInOut(float t)
{
	// Half a cosine wave is already the same when turned around, so one formula serves both
	// halves.
	return (1.f - std::cos(PI * t)) / 2.f;
}

float Tweens::QuadEaseIn(float t)
{
	return Power<2>(t);
}

float Tweens::QuadEaseOut(float t)
{
	return TurnAround(Power<2>, t);
}

float Tweens::QuadEaseInOut(float t)
{
	return InThenOut(Power<2>, t);
}

float Tweens::CubicEaseIn(float t)
{
	return Power<3>(t);
}

float Tweens::CubicEaseOut(float t)
{
	return TurnAround(Power<3>, t);
}

float Tweens::CubicEaseInOut(float t)
{
	return InThenOut(Power<3>, t);
}

float Tweens::QuartEaseIn(float t)
{
	return Power<4>(t);
}

float Tweens::QuartEaseOut(float t)
{
	return TurnAround(Power<4>, t);
}

float Tweens::QuartEaseInOut(float t)
{
	return InThenOut(Power<4>, t);
}

float Tweens::QuintEaseIn(float t)
{
	return Power<5>(t);
}

float Tweens::QuintEaseOut(float t)
{
	return TurnAround(Power<5>, t);
}

float Tweens::QuintEaseInOut(float t)
{
	return InThenOut(Power<5>, t);
}

float Tweens::ExpoEaseIn(float t)
{
	return t == 0.f ? 0.f : std::exp2(10.f * (t - 1.f)) - .001f;
}

float Tweens::ExpoEaseOut(float t)
{
	// The formula alone would stop at 1 - 1/1024, just short of the goal.
	return t == 1.f ? 1.f : 1.f - std::exp2(-10.f * t);
}

float Tweens::ExpoEaseInOut(float t)
{
	if(t == 0.f || t == 1.f)
		return t;
	// Largest in the middle, where both halves meet at 0.5. At t = 0.25 it is 1/32 / 2 = 1/64, and
	// t = 0.75 gives 1 - 1/64.
	const float wave = std::exp2(-10.f * std::abs(2.f * t - 1.f)) / 2.f;
	return t < .5f ? wave : 1.f - wave;
}

float Tweens::CircEaseIn(float t)
{
	// Above t = 1 the root would be of a negative number and give NaN.
	return 1.f - std::sqrt(1.f - t * t);
}

float Tweens::CircEaseOut(float t)
{
	return TurnAround(CircEaseIn, t);
}

float Tweens::CircEaseInOut(float t)
{
	return InThenOut(CircEaseIn, t);
}

float Tweens::BounceEaseIn(float t)
{
	return TurnAround(BounceEaseOut, t);
}

float Tweens::BounceEaseOut(float t)
{
	// Four hops: where each ends, where it is highest, and how high the hop leaves the curve there.
	struct Hop {
		float end, middle, height;
	};
	constexpr Hop HOPS[] = {{1.f / 2.75f, 0.f, 0.f}, {2.f / 2.75f, 1.5f / 2.75f, .75f},
		{2.5f / 2.75f, 2.25f / 2.75f, .9375f}, {INFINITY, 2.625f / 2.75f, .984375f}};
	const Hop *hop = HOPS;
	// The last hop has no end, which stops the search. For t = 0.5 the first hop is over at 0.364,
	// so the second gives 7.5625 * 0.04545 * 0.04545 + 0.75, about 0.766.
	while(t >= hop->end)
		++hop;
	return 7.5625f * (t - hop->middle) * (t - hop->middle) + hop->height;
}

float Tweens::BounceEaseInOut(float t)
{
	return InThenOut(BounceEaseIn, t);
}

float Tweens::BackEaseIn(float t, float custom1, float custom2)
{
	const float swing = custom1 == 0.f ? SWING_BACK : custom1;
	// Where the curve arrives: at t = 1 the swing cancels out and this is left. Zero stands for 1.
	const float end = custom2 == 0.f ? 1.f : custom2;
	return t * t * ((swing + end) * t - swing);
}

float Tweens::BackEaseOut(float t, float custom1)
{
	return 1.f - BackEaseIn(1.f - t, custom1);
}

float Tweens::BackEaseInOut(float t, float custom1)
{
	// Halving the curve halves its dip as well; the wider swing makes up for that and keeps the
	// usual dip near -0.1.
	const float swing = (custom1 == 0.f ? SWING_BACK : custom1) * 1.525f;
	return t < .5f ? BackEaseIn(2.f * t, swing) / 2.f : 1.f - BackEaseIn(2.f - 2.f * t, swing) / 2.f;
}

float Tweens::ElasticEaseIn(float t, float custom1, float custom2)
{
	// The swing has not quite died away at its far end, so both ends are given exactly.
	if(t == 0.f || t == 1.f)
		return t;
	return -std::exp2(10.f * (t - 1.f)) * Swing(custom1, custom2, .3f).At(t - 1.f);
}

float Tweens::ElasticEaseOut(float t, float custom1, float custom2)
{
	if(t == 0.f || t == 1.f)
		return t;
	return std::exp2(-10.f * t) * Swing(custom1, custom2, .3f).At(t) + 1.f;
}

float Tweens::ElasticEaseInOut(float t, float custom1, float custom2)
{
	if(t == 0.f || t == 1.f)
		return t;
	// Runs from -1 to 1, with the swing largest at 0. There At gives -1 and swing is -0.5, so both
	// branches come to 0.5 and the halves meet.
	const float w = 2.f * t - 1.f;
	const float swing = std::exp2(-10.f * std::abs(w)) / 2.f * Swing(custom1, custom2, .45f).At(w);
	return w < 0.f ? -swing : swing + 1.f;
}
