#pragma once

#include "engine/render/MeshRenderer.h"

// A flat ring, or a part of one, whose ends can move: it shows how much of a time is over. Angles are degrees,
// clockwise from straight up; an end moves on by whole elements. The ring follows its values as they change.
class BuildCircleMesh : public Component {
public:
	static void Describe(Description<BuildCircleMesh> &d);

	// Steps around the whole circle.
	int elements = 60;
	float startAngle = 0.f, endAngle = 360.f;
	float innerRadius = .5f;
	float circleWidth = .1f;
	// A part of a ring has two more pieces, one at each end. They show the part of the picture that is one further to
	// the right.
	bool addCaps = false;
	// Where the inner and the outer edge lie in the picture.
	vec2 uv1{0.f, 0.f}, uv2{0.f, 1.f};
	// How fast the inner and the outer edge breathe, radians a second; 0 keeps them still.
	float innerSinTime = 0.f, outerSinTime = 0.f;
	float outerRadius() const { return innerRadius + circleWidth; }

	// Build the ring anew if it would have another shape, or in any case.
	void RecalculateMesh() { RecalculateMesh(uv1, uv2, false); }
	void RecalculateMesh(vec2 uvOne, vec2 uvTwo, bool forceRefresh);
	// Build it anew before it is next drawn, for a change of what it does not follow by itself: its caps and its
	// picture.
	void ForceRefreshMesh() { isOld = true; }

protected:
	void Created() override { RecalculateMesh(); }
	void LateUpdate() override;

private:
	// What the ring was last built from.
	struct Shape {
		int first = 0, last = -1; // of the steps that lie on it
		bool isWhole = false;
		float innerRadius = 0.f, circleWidth = 0.f;
		bool operator==(const Shape &) const = default;
	};
	Shape saved;
	bool isOld = false;
};
