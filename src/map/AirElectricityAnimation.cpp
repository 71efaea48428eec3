/*
 * Turns one growing angle into a point on an ellipse each frame, sets the pods there and at the
 * opposite point, and turns and stretches the spark to reach from one to the other.
 */
#include "map/AirElectricityAnimation.h"

#include "engine/base/Clock.h"

void AirElectricityAnimation::Describe(Description<AirElectricityAnimation> &d)
{
	d.Field("podSpeed", &AirElectricityAnimation::podSpeed);
	d.Field("podRadius", &AirElectricityAnimation::podRadius);
	d.Field("pods", &AirElectricityAnimation::pods);
	d.Field("electricity", &AirElectricityAnimation::electricity);
}

void AirElectricityAnimation::Update()
{
	podAngle += podSpeed * Clock::Delta();
	const float angle = glm::radians(podAngle);
	const vec2 place = podRadius * vec2(std::cos(angle), std::sin(angle));
	for(int i = 0; i < int(pods.size()); ++i) {
		const vec2 at = i ? -place : place;
		pods[i]->SetPosition({at, -.1f});
		// At a height of -.15 a pod is 1.15 times as large, at .15 only .85.
		pods[i]->SetScale({1.f - at.y, 1.f - at.y, 1.f});
	}
	electricity->SetAngle(glm::degrees(std::atan2(place.y, place.x)));
	electricity->SetScale({glm::length(place) * 2.f, 1.f, 1.f});
}
