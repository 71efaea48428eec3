#pragma once

#include "engine/render/DrawList.h"
#include "engine/render/GpuObject.h"

// How far from the key light the nearest surfaces are, as the mean and the mean square over a small area each. The two
// tell how much of the area is lit, so that shadows have soft edges at the cost of one look at the map.
class ShadowMap {
public:
	static constexpr int SIDE = 512;
	// The map for what lies far behind, where shadows are wide and soft.
	static constexpr int DISTANT_SIDE = 128;
	// What the map says where nothing casts a shadow, in units behind the light's target: the backdrop's distance. What
	// lies further away counts as lying there. Edges would get hard if it were much more.
	static constexpr float FARTHEST = 1.5f;

	// Whether the running context can draw distances.
	static bool IsPossible();

	// Make it the picture that is drawn into, with nothing in it yet.
	void Begin();
	// Soften what was drawn, all of it within the area. The shader in use does it.
	void Soften(const ScreenArea &area);

	// OpenGL's numbers for the soft maps.
	unsigned Number() { return soft.map.Number(); }
	unsigned DistantNumber() { return distant.map.Number(); }

private:
	struct Picture {
		int side;
		GpuObject map{GpuObject::Kind::Texture};
		GpuObject frame{GpuObject::Kind::FrameBuffer};

		void Make();
		void Clear();
	};
	static void Soften(Picture &from, Picture &to, const ScreenArea &area);

	Picture sharp{SIDE}, soft{SIDE}, distant{DISTANT_SIDE};
	GpuObject depth{GpuObject::Kind::RenderBuffer};
};
