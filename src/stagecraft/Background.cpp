/*
 * Rescales the picture in the first frame and at each late update to fill what the first camera
 * showing its layer sees. Without such a camera the scale stays.
 */
#include "stagecraft/Background.h"

#include <algorithm>

#include "core/Config.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/scene/Object.h"

void Background::Describe(Description<Background> &d)
{
	d.Field("size", &Background::size);
	d.Field("scaleFactor", &Background::scaleFactor);
}

void Background::Fit()
{
	const uint32_t layer = 1u << Owner().Layer();
	const auto &cameras = Camera::All();
	const auto camera = std::ranges::find_if(cameras, [layer](const Camera *one) { return one->layers & layer; });
	if(camera == cameras.end())
		return;
	const float distance = (*camera)->WorldToScreen(Owner().WorldPosition()).z;
	const vec2 seen =
		(*camera)->ScreenToWorld({Graphics::ScreenSize(), distance}) - (*camera)->ScreenToWorld({0.f, 0.f, distance});
	// The larger ratio wins, or a strip would stay bare: seeing 6 x 10 with a picture of 5 x 8
	// needs 1.2 and 1.25, and 1.25 makes it 6.25 x 10.
	const vec2 needed = seen / (size * Config::pixelToPointRatio);
	Owner().SetScale(scaleFactor * std::max(needed.x, needed.y));
}
