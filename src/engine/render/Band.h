#pragma once

#include <vector>

#include "engine/render/DrawList.h"

// A band of some width along a row of points, flat to the viewer and with mitred joins. Lines and trails are bands.
struct Band {
	struct Point {
		vec3 position;
		float width;
		Color color;
		float along = 0.f; // where the picture's way along the band has got to, in pictures
	};
	std::vector<Point> points;

	// For each point, the way to the band's left side if it were two units wide. Longer at joins.
	std::vector<vec3> Sides(bool closed) const;
	// The box around it all.
	Bounds GetBounds() const;
	// The band with smooth edges when the fill has no texture, or with the texture running along it.
	void Draw(DrawList &list, const DrawList::Fill &fill, bool closed, bool additive) const;
};
