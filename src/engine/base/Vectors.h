#pragma once

#define GLM_FORCE_LEFT_HANDED
#define GLM_ENABLE_EXPERIMENTAL
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

using glm::ivec2;
using glm::mat4;
using glm::quat;
using glm::vec2;
using glm::vec3;
using glm::vec4;

// Red, green, blue and opacity, each 0..1.
using Color = vec4;

// A rectangle by its left and bottom edge, width and height.
struct Rect {
	float x = 0.f;
	float y = 0.f;
	float width = 0.f;
	float height = 0.f;
};

// All points p with dot(normal, p) + distance = 0; the normal has length 1.
struct Plane {
	vec3 normal = vec3(0.f);
	float distance = 0.f;
};

// A box in the world whose sides follow the axes.
struct Bounds {
	vec3 min{0.f}, max{0.f};
	vec3 Center() const { return (min + max) * .5f; }
	vec3 Size() const { return max - min; }
};

// The box around a box that was moved, turned and scaled.
inline Bounds Transform(const Bounds &bounds, const mat4 &place)
{
	const vec3 center = place * vec4(bounds.Center(), 1.f), half = bounds.Size() * .5f;
	const vec3 reach =
		glm::abs(vec3(place[0])) * half.x + glm::abs(vec3(place[1])) * half.y + glm::abs(vec3(place[2])) * half.z;
	return {center - reach, center + reach};
}
