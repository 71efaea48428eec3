#include "engine/render/MeshRenderer.h"

#include "engine/scene/Object.h"

void MeshRenderer::Describe(Description<MeshRenderer> &d)
{
	d.Base<Renderer>();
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
