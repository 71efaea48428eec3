#pragma once

#include <string>
#include <vector>

#include "engine/render/DrawList.h"
#include "engine/render/Material.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Describe.h"

// The base of all that can be seen. What is drawn later covers what was drawn before: sorting layers go first, then
// orders, then the distance from the camera, far to near.
class Renderer : public Component {
public:
	static void Describe(Description<Renderer> &d);

	std::string sortingLayer = "Default";
	int order = 0;
	// Tints the whole; its opacity fades it.
	Color color{1.f};

	virtual Bounds WorldBounds() const = 0;
	// In the view of at least one camera when the last frame was drawn. The object's components are told of changes;
	// where there are no others, only drawn frames count.
	bool IsVisible() const { return visible; }

	// Sprites, text, particles, lines and trails do without one unless they want a special look.
	std::vector<std::shared_ptr<Material>> materials;
	// Use the material of that name for everything. False when there is none.
	bool SetMaterial(const std::string &name);
	// This renderer's own copy of a material, made on the first call.
	Material &OwnMaterial(size_t index = 0);

	// Cast no shadow, whatever the materials say.
	bool shadowless = false;

	virtual void Draw(DrawList &list) const = 0;

	// The order of the sorting layers, back to front. Set once at start-up.
	static void SetSortingLayers(std::vector<std::string> names);
	// All live renderers, in no order.
	static const std::vector<Renderer *> &All();

	bool CastsShadow() const;
	// The place of its sorting layer; unknown layers lie at the back.
	int SortingPlace() const;
	int64_t Serial() const { return serial; }
	// What the cameras found out. Tells the object's components when it changes.
	void SetVisible(bool value);

protected:
	void Enabled() override;
	void Disabled() override;

	// For flat shapes: how the first material fills them with this texture (none: the material's own), and what their
	// vertices are painted with.
	DrawList::Fill FillWith(const Texture *texture) const;
	uint32_t Paint(Color tint) const;

private:
	size_t place = 0;   // among all live renderers
	int64_t serial = 0; // later ones cover earlier ones, all else being equal
	bool visible = false;
	std::vector<bool> owned;
};
