/*
 * Lays a ray centred between two points, turned along them and scaled by their distance within
 * limits.
 */
#include "ui/popups/RewardSlashRay.h"

#include "core/Math.h"

void RewardSlashRay::Describe(Description<RewardSlashRay> &d)
{
	d.Field("minScale", &RewardSlashRay::minScale);
	d.Field("maxScale", &RewardSlashRay::maxScale);
	d.Field("scaleFactor", &RewardSlashRay::scaleFactor);
	d.Field("z", &RewardSlashRay::z);
	d.Method("OnSlashAnimDidFinish", &RewardSlashRay::OnSlashAnimDidFinish);
}

void RewardSlashRay::Init(vec2 point1, vec2 point2)
{
	// With the defaults, points 4 apart give a scale of 1, while points 1 apart are raised from
	// .25 to .5.
	vec2 scale = glm::max(minScale, glm::distance(point1, point2) * scaleFactor);
	for(int axis = 0; axis < 2; ++axis)
		if(maxScale[axis] > 0.f)
			scale[axis] = std::min(scale[axis], maxScale[axis]);
	Owner().SetPosition(GetPosition(point1, point2));
	Owner().SetAngle(GetAngle(point1, point2));
	Owner().SetScale({scale, 1.f});
}

float RewardSlashRay::GetAngle(vec2 point1, vec2 point2) const
{
	// The ray points from point2 to point1; swapping them gives half a turn.
	const vec2 way = point1 - point2;
	return Math::Angle2D(1.f, 0.f, way.x, way.y);
}
