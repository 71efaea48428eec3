#pragma once

#include "engine/render/MeshRenderer.h"
#include "engine/scene/Sequence.h"

// The side of a plant that sways; the other one is rooted.
NAMED_ENUM(PlantAnimFace, Top, Left, Right)

// A plant that sways in the wind, each at a pace of its own.
class Plant : public Component {
public:
	static void Describe(Description<Plant> &d);

protected:
	void Created() override;
	void Enabled() override { sway.SetPaused(false); }
	void FirstFrame() override;
	void Disabled() override { sway.SetPaused(true); }

private:
	// Show the plant bent by as much as its loose side has moved.
	void Bend(vec2 offset);

	std::shared_ptr<const Sprite> sprite;
	PlantAnimFace face = PlantAnimFace::Top;
	float animDurationMin = 1.25f, animDurationMax = 1.75f; // seconds from one side to the other
	float skewAmount = .1f;                                 // sideways, in units
	float scaleAmount = .1f;                                // along the plant, in units

	std::shared_ptr<Mesh> mesh = std::make_shared<Mesh>();
	Sequence sway;
};
