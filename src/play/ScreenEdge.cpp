/*
 * Lays a closed rectangle through the corners of the orthographic screen, when enabled and again
 * whenever the screen changes.
 */
#include "play/ScreenEdge.h"

#include "core/Device.h"
#include "core/EventManager.h"
#include "engine/render/LineRenderer.h"
#include "engine/scene/Object.h"

void ScreenEdge::Enabled()
{
	Listen(EventManager::OnScreenChanged, &ScreenEdge::Fit);
	Fit();
}

void ScreenEdge::Fit()
{
	// Half sizes, around the origin: a width of 10 runs from -5 to 5.
	const float x = Device::orthoScreenWidth() * .5f, y = Device::orthoScreenHeight() * .5f;
	auto &line = *Owner().Get<LineRenderer>();
	line.points = {vec3(-x, y, 0.f), vec3(x, y, 0.f), vec3(x, -y, 0.f), vec3(-x, -y, 0.f)};
	line.closed = true;
}
