#pragma once

#include "engine/render/ParticleEmitter.h"
#include "meta/map/MapLight.h"

// A stretch of the land that a map leads through. At night its lamps burn, and what flies about is another thing than
// by day.
class MapPiece : public Component {
public:
	static void Describe(Description<MapPiece> &d);

	void SetDarknessMode(bool enabled, bool withAnimation, float delay = 0.f);

private:
	// What is there by day alone, and by night alone.
	Ref<Object> daylight, darkness;
};
