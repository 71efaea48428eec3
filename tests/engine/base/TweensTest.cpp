/*
 * Checks easing curves against known values at the start, a quarter, a half and the end, and the
 * lookup of curves by name. Curves with further parameters are wrapped so that they fit the same
 * table of plain functions.
 */
#include "engine/base/Tweens.h"

#include <gtest/gtest.h>

#include "engine/base/Ease.h"

namespace {

// Turns a curve of three parameters into one of time alone, with the other two at 0. The overload
// below does so for two, and the compiler picks whichever fits the curve.
template<float (*curve)(float, float, float)>
float Usual(float t)
{
	return curve(t, 0.f, 0.f);
}

template<float (*curve)(float, float)>
float Usual(float t)
{
	return curve(t, 0.f);
}

}

TEST(Tweens, CurvesStartMeetAndEndWhereTheyShould)
{
	struct Case {
		float (*curve)(float);
		float atQuarter, atHalf, atEnd;
	};
	using namespace Tweens;
	// Most curves end at exactly 1. ExpoEaseIn stops at .999, since its values follow 2^(10(t -
	// 1)) - .001: at a half that is .03125 - .001 = .03025. The Back and Elastic curves leave the
	// range 0..1 on the way.
	const Case cases[] = {
		{Linear, .25f, .5f, 1.f},
		{SineEaseIn, .0761205f, .2928932f, 1.f},
		{SineEaseOut, .3826834f, .7071068f, 1.f},
		{SineEaseInOut, .1464466f, .5f, 1.f},
		{QuadEaseIn, .0625f, .25f, 1.f},
		{QuadEaseOut, .4375f, .75f, 1.f},
		{QuadEaseInOut, .125f, .5f, 1.f},
		{CubicEaseIn, .015625f, .125f, 1.f},
		{CubicEaseOut, .578125f, .875f, 1.f},
		{CubicEaseInOut, .0625f, .5f, 1.f},
		{QuartEaseInOut, .03125f, .5f, 1.f},
		{QuintEaseOut, .7626953f, .96875f, 1.f},
		{ExpoEaseIn, .0045243f, .03025f, .999f},
		{ExpoEaseOut, .8232233f, .96875f, 1.f},
		{ExpoEaseInOut, .015625f, .5f, 1.f},
		{CircEaseIn, .0317542f, .1339746f, 1.f},
		{CircEaseInOut, .0669873f, .5f, 1.f},
		{Usual<BackEaseIn>, -.0641366f, -.0876975f, 1.f},
		{Usual<BackEaseOut>, .8174097f, 1.0876975f, 1.f},
		{Usual<BackEaseInOut>, -.0996818f, .5f, 1.f},
		{BounceEaseOut, .4726563f, .765625f, 1.f},
		{BounceEaseIn, .0273438f, .234375f, 1.f},
		{BounceEaseInOut, .1171875f, .5f, 1.f},
		{Usual<ElasticEaseOut>, .9116117f, 1.015625f, 1.f},
		{Usual<ElasticEaseIn>, -.0055243f, -.015625f, 1.f},
	};
	for(const Case &c : cases) {
		// Adds the row's index to a failure, as the curves carry no names.
		SCOPED_TRACE(&c - cases);
		EXPECT_NEAR(c.curve(0.f), 0.f, 1e-6f);
		EXPECT_NEAR(c.curve(.25f), c.atQuarter, 1e-5f);
		EXPECT_NEAR(c.curve(.5f), c.atHalf, 1e-5f);
		EXPECT_NEAR(c.curve(1.f), c.atEnd, 1e-6f);
	}
	// With 3 as the last argument the curve ends at 3 instead of 1.
	EXPECT_NEAR(BackEaseIn(1.f, 0.f, 3.f), 3.f, 1e-6f);
}

TEST(Ease, FindsCurvesByName)
{
	ASSERT_TRUE(Ease::Find("OutBack"));
	EXPECT_EQ(Ease::Find("OutBack")(.5f), Ease::OutBack(.5f));
	// The case of the letters matters.
	EXPECT_FALSE(Ease::Find("Outback"));
}
