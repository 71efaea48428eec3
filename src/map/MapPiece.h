#pragma once

#include "engine/render/ParticleEmitter.h"
#include "map/MapLight.h"

// A stretch of the land that a map leads through. At night its lamps burn, and what flies about is another thing than
// by day.
class MapPiece : public Component {
public:
	static void Describe(Description<MapPiece> &d);

	// Those between two heights; something hides them.
	void RemoveLamps(float from, float to);
	void SetDarknessMode(bool enabled, bool withAnimation, float delay = 0.f);

protected:
	void Created() override;

private:
	// Where they stand, and how large their light is: three numbers for each.
	std::vector<float> lamps;
	Color lampColor{1.f, .9f, .7f, 1.f};
	// What is there by day alone, and by night alone.
	Ref<Object> daylight, darkness;
};
