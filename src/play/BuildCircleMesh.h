#pragma once

#include "engine/render/MeshRenderer.h"

// A flat ring, or a part of one, whose ends can move: it shows how much of a time is over. Angles are degrees,
// clockwise from straight up.
class BuildCircleMesh : public Component {
public:
	static void Describe(Description<BuildCircleMesh> &d);

	float startAngle = 0.f, endAngle = 360.f;
	// 0 makes it a disc.
	float innerRadius = .5f;
	float circleWidth = .1f;
	// A part of a ring has round ends.
	bool addCaps = false;
	// How fast the inner and the outer edge breathe, radians a second; 0 keeps them still.
	float innerSinTime = 0.f, outerSinTime = 0.f;
	float outerRadius() const { return innerRadius + circleWidth; }

protected:
	void Created() override { Build(); }
	void LateUpdate() override;

private:
	void Build();

	// As it was last built.
	vec4 shown{-1.f};
};
