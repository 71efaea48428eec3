/*
 * Places an object in front of a board and measures its model, which the depth depends on. Created
 * makes sure that there is a first part and measures it; Init then ties the object to keeper and
 * board and sets its place. Effects and world points use the same measures.
 */
#include "board/ObjectOnShape.h"

#include "engine/render/MeshRenderer.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/Template.h"
#include "shape/BoundaryShape.h"
#include "stagecraft/SoundManager.h"

void ObjectOnShape::Describe(Description<ObjectOnShape> &d)
{
	d.Field("parts", &ObjectOnShape::parts);
	d.Optional("shadow", &ObjectOnShape::shadow);
	d.Field("distanceFromShape", &ObjectOnShape::distanceFromShape);
}

void ObjectOnShape::Init(
	BoardKeeper *keeper, BoundaryShape &shape, Object &parent, vec2 position, float angle, bool unbinded)
{
	_keeper = keeper;
	board = shape;
	_unbinded = unbinded;
	Owner().SetParent(&parent, false);
	Owner().SetLayerBelow(parent.Layer());
	// GetShapeOnZ reads the board, so the board has to be set by now.
	Owner().SetPosition(vec3(position, GetShapeOnZ()));
	Owner().SetAngle(angle);
	if(shadow)
		shadow->SetActive(!unbinded && !shape.HasRealShadow());
}

void ObjectOnShape::Created()
{
	// From here on parts[0] exists, which measuring and knocking off rely on.
	if(parts.empty())
		parts.push_back(Owner());
	UpdateSizes();
}

void ObjectOnShape::UpdateSizes()
{
	const Object &model = *parts[0];
	if(const auto *mesh = model.Get<MeshRenderer>(); mesh && mesh->mesh)
		modelBounds = mesh->mesh->LocalBounds();
	else if(const auto *sprite = model.Get<SpriteRenderer>())
		modelBounds = {vec3(sprite->ShownSize() * -.5f, 0.f), vec3(sprite->ShownSize() * .5f, 0.f)};
	modelBounds.min *= model.Scale();
	modelBounds.max *= model.Scale();
}

float ObjectOnShape::GetShapeOnZ() const
{
	// Smaller z is nearer to the viewer. With the front at -.5, a gap of .02 and a max.z of .1, it
	// stands at -.62.
	return board->FrontZ() - distanceFromShape - modelBounds.max.z;
}

vec3 ObjectOnShape::ConvertLocalPointToWorldPoint(vec2 localPoint) const
{
	return Owner().Parent()->ToWorld(vec3(localPoint, Owner().Position().z - size().z));
}

Object *ObjectOnShape::SpawnEffect(const std::string &name, vec2 position, float angle) const
{
	Object *effect = Template::Instantiate(name, &board->FxContainer());
	if(!effect)
		return nullptr;
	effect->SetLayerBelow(Owner().Layer());
	effect->SetPosition(vec3(position, Owner().Position().z - size().z));
	effect->SetAngle(angle);
	return effect;
}

void ObjectOnShape::PlaySound(const std::string &name) const
{
	if(SoundManager *sounds = SoundManager::Instance())
		sounds->Play(name);
}
