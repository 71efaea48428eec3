/*
 * Ties a mesh, parsed from a text or set directly, to materials and the owner's place, and hands
 * its parts to the draw list.
 */
#include "engine/render/MeshRenderer.h"

#include "engine/render/MeshShapes.h"
#include "engine/scene/Object.h"

void MeshRenderer::Describe(Description<MeshRenderer> &d)
{
	d.Base<Renderer>();
	d.Field("shape", &MeshRenderer::SetShape);
}

bool MeshRenderer::SetShape(const std::string &shape)
{
	std::optional<MeshData> data = MeshShapes::Parse(shape);
	// A text that names no shape leaves the earlier mesh in place.
	if(data)
		mesh = std::make_shared<Mesh>(std::move(*data));
	return data.has_value();
}

Bounds MeshRenderer::WorldBounds() const
{
	return mesh ? Transform(mesh->LocalBounds(), Owner().ToWorld()) : Bounds{};
}

void MeshRenderer::Draw(DrawList &list) const
{
	if(!mesh)
		return;
	for(size_t part = 0; part < std::min(materials.size(), mesh->Data().parts.size()); ++part)
		if(materials[part])
			list.AddMesh(*mesh, part, Owner().ToWorld(), *materials[part], color);
}
