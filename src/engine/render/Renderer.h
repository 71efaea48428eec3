#pragma once

#include <string>
#include <vector>

#include "engine/render/Material.h"
#include "engine/scene/Component.h"

// A box in the world whose sides follow the axes.
struct Bounds {
	vec3 min{0.f}, max{0.f};
	vec3 Center() const { return (min + max) * .5f; }
	vec3 Size() const { return max - min; }
};

class DrawList;

// The base of all that can be seen. What is drawn later covers what was drawn before: sorting layers go first, then
// orders, then the distance from the camera, far to near.
class Renderer : public Component {
public:
	std::string sortingLayer = "Default";
	int order = 0;
	// Tints the whole; its opacity fades it.
	Color color{1.f};
	// Cut off outside this box (in world units of the camera that draws it) when its size is above 0: lists do.
	Ref<Object> clipTo;

	virtual Bounds WorldBounds() const = 0;
	// In the view of at least one camera when the last frame was drawn. The object's components are told of changes.
	bool IsVisible() const { return visible; }

	std::vector<std::shared_ptr<Material>> materials;
	// This renderer's own copy of a material, made on the first call.
	Material &OwnMaterial(size_t index = 0);

	virtual void Draw(DrawList &list) const = 0;

	// The order of the sorting layers, back to front. Set once at start-up.
	static void SetSortingLayers(std::vector<std::string> names);

protected:
	void Enabled() override;
	void Disabled() override;

private:
	friend class Graphics;
	bool visible = false;
	std::vector<bool> owned;
};
