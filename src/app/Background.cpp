/*
 * Scales its object so that the picture fills the screen in both directions, once on creation and
 * again whenever the factor is set.
 */
#include "app/Background.h"

#include <algorithm>

#include "core/Config.h"
#include "core/Device.h"
#include "engine/scene/Object.h"

void Background::Describe(Description<Background> &d)
{
	d.Field("size", &Background::size);
	d.Field("scaleFactor", &Background::scaleFactor);
}

void Background::Created()
{
	SetScaleFactor(scaleFactor);
}

void Background::SetScaleFactor(float value)
{
	scaleFactor = value;
	const vec2 units = size * Config::pixelToPointRatio;
	// The smaller ratio decides: 6 by 10 units on a screen of 12 by 10 give .5 and 1, so the
	// picture is doubled and covers both ways.
	Owner().SetScale(
		scaleFactor / std::min(units.x / Device::orthoScreenWidth(), units.y / Device::orthoScreenHeight()));
}
