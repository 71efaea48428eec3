#pragma once

#include "engine/scene/Describe.h"

// The light of a slash between two points. It flashes once.
class RewardSlashRay : public Component {
public:
	static void Describe(Description<RewardSlashRay> &d);

	// Lie between the points, longer and broader the farther they are apart.
	void Init(vec2 point1, vec2 point2);
	// In degrees.
	float GetAngle(vec2 point1, vec2 point2) const;
	vec3 GetPosition(vec2 point1, vec2 point2) const { return {(point1 + point2) / 2.f, z}; }
	void Discard() { Owner().SetActive(false); }

protected:
	float z = 0.f;

private:
	// The last event of its clip.
	void OnSlashAnimDidFinish() { Discard(); }

	vec2 minScale{.5f};
	// 0 for no limit.
	vec2 maxScale{0.f};
	// For each unit between the points.
	vec2 scaleFactor{.25f};
};
