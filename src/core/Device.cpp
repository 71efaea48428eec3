/*
 * Keeps one record of the screen and works out each measure from it on demand, so nothing goes
 * stale when InitDeviceData stores a new one. Before that call the answers hold for the default
 * screen of 640 by 1136 pixels.
 */
#include "core/Device.h"

#include <algorithm>
#include <cmath>

#include "core/Config.h"
#include "core/Utils.h"
#include "engine/base/Log.h"

namespace {

// Height to width.
constexpr float REFERENCE_RATIO = 1.775f;

// Everything follows from the screen; nothing else is kept.
Device::Screen screen;

float Ratio()
{
	return screen.size.y / screen.size.x;
}

}

void Device::InitDeviceData(const Screen &newScreen)
{
	screen = newScreen;
	Log::Info("screenMargin:" + Utils::ConvertToString(screenMargin().top));
}

float Device::contentScale()
{
	// A screen of 1080 by 2340 has a ratio of 2.167 and gives 0.82, which contentScaleMax lifts to
	// 0.9. Anything above 0.99 counts as 1.
	const float scale = REFERENCE_RATIO / Ratio();
	return scale > .99f ? 1.f : scale;
}

float Device::contentScaleMax()
{
	return std::max(contentScale(), .9f);
}

float Device::orthoScreenWidth()
{
	return orthoScreenHeight() / Ratio();
}

float Device::orthoScreenHeight()
{
	return 2.f * screen.orthographicSize;
}

Device::ScreenMargin Device::screenMargin()
{
	const vec2 unitsPerPixel = vec2(orthoScreenWidth(), orthoScreenHeight()) / screen.size;
	// Pixels count from the bottom, so the top margin is what remains above the safe area. At 0.01
	// units per pixel, 90 pixels there give 0.6.
	const Rect &safe = screen.safeArea;
	// The game may reach a third into a notch.
	return {.top = (screen.size.y - (safe.y + safe.height)) * 2.f / 3.f * unitsPerPixel.y,
		.bottom = safe.y * unitsPerPixel.y,
		.left = safe.x * unitsPerPixel.x,
		.right = (screen.size.x - (safe.x + safe.width)) * unitsPerPixel.x};
}

Device::ImageSetType Device::imageSetType()
{
	constexpr float RETINA_PIXELS = 2048.f * 1536.f;
	struct Shape {
		float ratio;
		ImageSetType type;
	};
	constexpr Shape SHAPES[] = {
		{1.5f, ImageSetType::IPhoneFour}, {1.775f, ImageSetType::IPhoneFive}, {1.3333334f, ImageSetType::IPad}};
	const Shape &nearest =
		*std::ranges::min_element(SHAPES, {}, [](const Shape &shape) { return std::abs(shape.ratio - Ratio()); });
	// The quotient falls as the pixels grow: 1536 by 2048 gives 1 and is retina, 768 by 1024 gives
	// 4 and is not.
	if(nearest.type == ImageSetType::IPad && RETINA_PIXELS / (screen.size.x * screen.size.y) < 1.25f)
		return ImageSetType::IPadRetina;
	return nearest.type;
}

std::string Device::imageSuffix()
{
	switch(imageSetType()) {
	case ImageSetType::IPad:
		return "-ipad";
	case ImageSetType::IPadRetina:
		return "-ipadhd";
	default:
		return "";
	}
}

Rect Device::GetSafeAreaRect()
{
	const ScreenMargin margin = screenMargin();
	return {margin.left, margin.bottom, orthoScreenWidth() - margin.left - margin.right,
		orthoScreenHeight() - margin.top - margin.bottom};
}

int Device::GetAndoridSDKLevel()
{
	return 30;
}

float Config::dashlineThickness()
{
	return screen.size.x / 25.f;
}
