#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Vectors.h"
#include "engine/render/DrawList.h"
#include "engine/render/RenderImage.h"
#include "engine/scene/Describe.h"

// Looks at the scene along its object's z axis. Cameras draw in the order of their depth, each the layers in its mask.
class Camera : public Component {
public:
	static void Describe(Description<Camera> &d);

	bool orthographic = true;
	float halfHeight = 5.68f; // orthographic, units
	float fieldOfView = 60.f; // perspective, vertical, degrees
	float nearest = .3f, farthest = 100.f;
	int depth = 0;
	// Objects of this layer are seen by the overlay camera alone.
	static constexpr int OVERLAY_LAYER = 31, OVERLAY_DEPTH = 1000;
	uint32_t layers = ~(1u << OVERLAY_LAYER);
	bool clears = false; // the picture; depths are cleared by every camera
	Color background{0.f, 0.f, 0.f, 1.f};
	std::string tag;
	std::shared_ptr<RenderImage> target;
	// Maps each colour through this 256 × 1 picture, by brightness, as strongly as rampAmount says.
	std::shared_ptr<Texture> colorRamp;
	float rampAmount = 0.f;

	// Pixels count from the lower left of the window. z is the distance from the camera along its view.
	vec3 WorldToScreen(vec3 world) const;
	vec3 ScreenToWorld(vec3 screen) const;
	// The ray under a pixel: where it starts, and which way it goes.
	std::pair<vec3, vec3> Ray(vec2 screen) const;
	// Look at the objects of these layers alone.
	void SetLayers(const std::vector<int> &numbers);
	// By the picture's name. False when there is none.
	bool SetColorRamp(const std::string &picture);

	mat4 View() const;
	mat4 Projection() const;
	Viewpoint GetViewpoint() const;

	// The live camera with the tag, or none. The main camera has the tag "MainCamera".
	static Camera *Find(std::string_view tag);
	static Camera *Main() { return Find("MainCamera"); }
	// The camera that draws above everything, for waits and adverts. It is made on first use and outlasts scenes.
	static Camera &Overlay();
	// All live cameras in the order in which they draw.
	static const std::vector<Camera *> &All();

protected:
	void Enabled() override;
	void Disabled() override;

private:
	// The size of the picture it draws.
	ivec2 Pixels() const;
};
