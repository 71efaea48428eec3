/*
 * Places cameras in the world and converts between world and picture pixels. View and Projection
 * are worked out anew on each call from the owner and the fields, so a change needs no refresh.
 * Enabled cameras stand in one shared list, which Find searches and All sorts.
 */
#include "engine/render/Camera.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/render/Graphics.h"
#include "engine/scene/Object.h"

namespace {

std::vector<Camera *> cameras;

}

void Camera::Describe(Description<Camera> &d)
{
	d.Field("orthographic", &Camera::orthographic);
	d.Field("halfHeight", &Camera::halfHeight);
	d.Field("fieldOfView", &Camera::fieldOfView);
	d.Field("nearest", &Camera::nearest);
	d.Field("farthest", &Camera::farthest);
	d.Field("depth", &Camera::depth);
	d.Field("layers", &Camera::SetLayers);
	d.Field("clears", &Camera::clears);
	d.Field("background", &Camera::background);
	d.Field("tag", &Camera::tag);
	d.Field("colorRamp", &Camera::SetColorRamp);
	d.Field("rampAmount", &Camera::rampAmount);
}

void Camera::SetLayers(const std::vector<int> &numbers)
{
	// Replaces the whole mask: layers 0 and 2 give 5. Numbers wrap at 32, so 33 means layer 1.
	layers = 0;
	for(int number : numbers)
		layers |= 1u << (number & 31);
}

bool Camera::SetColorRamp(const std::string &picture)
{
	// An unknown name leaves the former ramp in place.
	if(!Texture::Exists(picture))
		return false;
	colorRamp = Texture::Load(picture);
	return true;
}

ivec2 Camera::Pixels() const
{
	return target ? target->Picture()->Size() : Graphics::ScreenSize();
}

mat4 Camera::View() const
{
	// The owner's scale is left out, so it does not change what is seen.
	return glm::inverse(glm::translate(mat4(1.f), Owner().WorldPosition()) * glm::mat4_cast(Owner().WorldRotation()));
}

mat4 Camera::Projection() const
{
	const vec2 size = Pixels();
	// The height is fixed and the width follows the picture: a halfHeight of 5.68 at 640 × 1136
	// shows 3.2 units to each side.
	const float shape = size.x / size.y;
	if(orthographic)
		return glm::orthoLH_NO(-halfHeight * shape, halfHeight * shape, -halfHeight, halfHeight, nearest, farthest);
	// In doubles: libraries differ in a float tangent's last digit, and with it would where a slash lands.
	return glm::perspectiveLH_NO(glm::radians(double(fieldOfView)), double(shape), double(nearest), double(farthest));
}

Viewpoint Camera::GetViewpoint() const
{
	const vec3 along = Owner().WorldRotation() * vec3(0.f, 0.f, 1.f);
	return {Projection() * View(), orthographic ? vec4(-along, 0.f) : vec4(Owner().WorldPosition(), 1.f), Pixels()};
}

vec3 Camera::WorldToScreen(vec3 world) const
{
	const vec4 seen = View() * vec4(world, 1.f);
	const vec4 at = Projection() * seen;
	return {(vec2(at) / at.w + 1.f) * .5f * vec2(Pixels()), seen.z};
}

vec3 Camera::ScreenToWorld(vec3 screen) const
{
	const vec2 at = vec2(screen) / vec2(Pixels()) * 2.f - 1.f;
	const mat4 projection = Projection();
	// In perspective, a pixel's distance from the middle grows with depth; in an orthographic view
	// it stays the same.
	const float spread = orthographic ? 1.f : screen.z;
	const vec4 seen(at.x * spread / projection[0].x, at.y * spread / projection[1].y, screen.z, 1.f);
	return glm::inverse(View()) * seen;
}

std::pair<vec3, vec3> Camera::Ray(vec2 screen) const
{
	const vec3 start = ScreenToWorld({screen, nearest});
	// A second point one unit deeper gives the direction, for both kinds of projection.
	return {start, glm::normalize(ScreenToWorld({screen, nearest + 1.f}) - start)};
}

Camera *Camera::Find(std::string_view tag)
{
	// Of several cameras with one tag the first in the list is found, and sorting in All can
	// change which that is.
	const auto it = std::ranges::find(cameras, tag, &Camera::tag);
	return it == cameras.end() ? nullptr : *it;
}

Camera &Camera::Overlay()
{
	static Ref<Camera> overlay;
	if(!overlay) {
		Object &object = Object::Create("Overlay Camera");
		object.Persist();
		object.SetPosition({0.f, 0.f, -10.f});
		Camera &camera = object.Add<Camera>();
		camera.depth = OVERLAY_DEPTH;
		camera.layers = 1u << OVERLAY_LAYER;
		overlay = camera;
	}
	return *overlay;
}

const std::vector<Camera *> &Camera::All()
{
	// Depths can change at any time, so each call sorts. Equal depths keep their order. Callers
	// get the list itself, so no camera may be enabled or disabled while they walk through it.
	std::ranges::stable_sort(cameras, {}, &Camera::depth);
	return cameras;
}

void Camera::Enabled()
{
	cameras.push_back(this);
}

void Camera::Disabled()
{
	std::erase(cameras, this);
}
