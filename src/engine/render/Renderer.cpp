/*
 * Keeps the list of live renderers and the names of the sorting layers, both shared by all
 * renderers, and works out what materials mean for drawing. Enabled() and Disabled() keep the list
 * and each entry's place in step. FillWith() and Paint() belong together: when a plain material is
 * left out of the fill, its colour and additive shading still reach the vertices through their
 * paint.
 */
#include "engine/render/Renderer.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace {

std::vector<Renderer *> renderers;
std::vector<std::string> sortingLayers = {"Default"};

}

void Renderer::Describe(Description<Renderer> &d)
{
	d.Field("sortingLayer", &Renderer::sortingLayer);
	d.Field("order", &Renderer::order);
	d.Field("color", &Renderer::color);
	d.Field("material", &Renderer::SetMaterial);
}

bool Renderer::SetMaterial(const std::string &name)
{
	if(!Material::Exists(name))
		return false;
	materials = {Material::Load(name)};
	// The loaded material may be in use elsewhere, so none counts as owned any more and
	// OwnMaterial() will copy it before handing it out.
	owned.clear();
	return true;
}

Material &Renderer::OwnMaterial(size_t index)
{
	// This only grows the list: index 2 with one material makes three places, and place 1 stays
	// empty.
	materials.resize(std::max(materials.size(), index + 1));
	owned.resize(materials.size());
	if(!owned[index]) {
		materials[index] = std::make_shared<Material>(materials[index] ? *materials[index] : Material());
		owned[index] = true;
	}
	return *materials[index];
}

void Renderer::SetSortingLayers(std::vector<std::string> names)
{
	sortingLayers = std::move(names);
}

const std::vector<Renderer *> &Renderer::All()
{
	return renderers;
}

bool Renderer::CastsShadow() const
{
	return !shadowless &&
		   std::ranges::any_of(materials, [](const auto &material) { return material && material->castsShadow; });
}

int Renderer::SortingPlace() const
{
	// An unknown name gets 0, the same place as the first layer.
	const auto it = std::ranges::find(sortingLayers, sortingLayer);
	return it == sortingLayers.end() ? 0 : int(it - sortingLayers.begin());
}

void Renderer::SetVisible(bool value)
{
	if(visible == value)
		return;
	visible = value;
	const LifeToken life = Owner().Life();
	const auto &components = Owner().Components();
	for(size_t i = 0; i < components.size() && !life.expired(); ++i)
		if(components[i]->IsLive())
			value ? components[i]->BecameVisible() : components[i]->BecameInvisible();
}

void Renderer::Enabled()
{
	static int64_t last = 0;
	// The serial is given once and survives being disabled and enabled again, so that the renderer
	// keeps its turn among equals.
	if(!serial)
		serial = ++last;
	place = renderers.size();
	renderers.push_back(this);
}

void Renderer::Disabled()
{
	// The last renderer fills the gap, so that nothing has to move up: taking A from A, B, C
	// leaves C, B, and C's place becomes 0.
	renderers[place] = renderers.back();
	renderers[place]->place = place;
	renderers.pop_back();
	visible = false;
}

DrawList::Fill Renderer::FillWith(const Texture *texture) const
{
	const Material *material = materials.empty() ? nullptr : materials[0].get();
	if(!material)
		return {texture};
	const bool isPlain = (material->shading == Shading::Unlit || material->shading == Shading::Additive) &&
						 material->textureScale == vec2(1.f) && material->textureOffset == vec2(0.f);
	return {texture ? texture : material->texture.get(), isPlain ? nullptr : material};
}

uint32_t Renderer::Paint(Color tint) const
{
	if(materials.empty() || !materials[0])
		return DrawList::Pack(tint);
	return DrawList::Pack(tint * materials[0]->color, materials[0]->shading == Shading::Additive);
}
