#pragma once

#include <vector>

#include "engine/render/Renderer.h"
#include "engine/scene/Describe.h"

struct Band;

// A ribbon that follows its object and fades behind it.
class TrailRenderer : public Renderer {
public:
	static void Describe(Description<TrailRenderer> &d);

	float lifetime = .3f;
	float startWidth = .2f, endWidth = 0.f;
	Color startColor{1.f}, endColor{1.f, 1.f, 1.f, 0.f};
	float minDistance = .03f;
	bool useRealTime = false;
	// Without it only AddPoint makes the trail longer.
	bool followsObject = true;

	void Clear() { points.clear(); }
	// Add a place by hand, for what moves several times a frame.
	void AddPoint(vec3 world);

	Bounds WorldBounds() const override;
	void Draw(DrawList &list) const override;

protected:
	void LateUpdate() override;

private:
	struct Point {
		vec3 position;
		float age;
	};
	Band MakeBand() const;
	std::vector<Point> points; // oldest first
};
