#pragma once

#include "engine/render/DrawList.h"
#include "engine/render/GpuObject.h"

// How far from the key light the nearest surfaces are, as the mean and the mean square over a small area each. The two
// tell how much of the area is lit, so that shadows have soft edges at the cost of one look at the map.
class ShadowMap {
public:
	static constexpr int Side = 512;
	// What the map says where nothing casts a shadow, in units behind the light's target: the backdrop's distance. What
	// lies further away counts as lying there. Edges would get hard if it were much more.
	static constexpr float Far = 1.5f;

	// Make it the picture that is drawn into, with nothing in it yet.
	void Begin();
	// Soften what was drawn, all of it within the area. The bound shader does it.
	void Soften(const ScreenArea &area);

	// OpenGL's number for the soft map.
	unsigned Number() { return soft.Number(); }

private:
	GpuObject sharpFrame{GpuObject::Kind::FrameBuffer};
	GpuObject sharp{GpuObject::Kind::Texture};
	GpuObject depth{GpuObject::Kind::RenderBuffer};
	GpuObject softFrame{GpuObject::Kind::FrameBuffer};
	GpuObject soft{GpuObject::Kind::Texture};
};
