/*
 * Bakes the live sprites of a thing and its children into one mesh, with a quad, a mesh part and a
 * material for each. Part and material share an index, so both must be filled together.
 */
#include "board/FlatPicture.h"

#include "engine/render/SpriteRenderer.h"

MeshRenderer &MakeFlatPicture(const Object &thing, Object *parent)
{
	Object &copy = Object::Create(thing.Name(), parent);
	copy.SetLayer(thing.Layer());
	copy.SetWorldPosition(thing.WorldPosition());
	MeshRenderer &renderer = copy.Add<MeshRenderer>();
	MeshData mesh;
	for(const SpriteRenderer *sprite : thing.GetAllBelow<SpriteRenderer>()) {
		// The last condition also keeps the index into the parts within bounds.
		if(!sprite->GetSprite() || !sprite->IsLive() || renderer.materials.size() == mesh.parts.size())
			continue;
		const Sprite &picture = *sprite->GetSprite();
		const uint32_t first = uint32_t(mesh.positions.size());
		for(vec2 corner : {vec2(0, 0), vec2(0, 1), vec2(1, 1), vec2(1, 0)}) {
			const vec2 place = (corner - picture.pivot) * sprite->ShownSize();
			// Going through world space keeps each sprite's own turn and scale.
			mesh.positions.push_back(copy.ToLocal(sprite->Owner().ToWorld(vec3(place, 0.f))));
			mesh.uvs.push_back(glm::mix(picture.uvMin, picture.uvMax, corner));
		}
		mesh.parts[renderer.materials.size()] = {first, first + 1, first + 2, first, first + 2, first + 3};
		auto material = std::make_shared<Material>();
		material->texture = picture.texture;
		renderer.materials.push_back(std::move(material));
	}
	renderer.mesh = std::make_shared<Mesh>(std::move(mesh));
	return renderer;
}
