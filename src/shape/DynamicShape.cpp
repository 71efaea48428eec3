/*
 * Keeps a shape's outline, its slab geometry, the mesh on screen and the collider in step. Both
 * ways to initialise fill outline, materials and mesh creator first, then make the child object
 * that shows them. A cut changes the geometry first; mesh and collider are then refreshed from it.
 */
#include "shape/DynamicShape.h"

#include "engine/base/Random.h"
#include "engine/scene/Object.h"

void DynamicShape::Init(std::vector<ShapePoint> points, Materials someMaterials,
	const MeshCreatorSettings &meshSettings, bool isTextureCentred)
{
	outline.points = std::move(points);
	materials = std::move(someMaterials);
	meshCreator.Create(outline.points, meshSettings);
	const vec2 room = meshCreator.MaxTextureOffset() - meshCreator.MinTextureOffset();
	// One random draw scales both axes, so the offset lies on the diagonal between the two limits:
	// with limits (-1, -2) and (1, 2), a draw of .25 gives (-.5, -1).
	meshCreator.InitMainShapeExtraTextureOffset(
		isTextureCentred ? vec2(0.f) : meshCreator.MinTextureOffset() + room * Random::Value());
	CreateShape();
}

void DynamicShape::Init(std::vector<ShapePoint> points, DynamicShape &cutShape)
{
	outline.points = std::move(points);
	materials = cutShape.materials;
	meshCreator.Create(cutShape.meshCreator);
	CreateShape();
}

bool DynamicShape::CutShape(const ShapeOutline::Slices &slices, bool firstStays)
{
	// Tried before anything else changes, so a refused cut leaves outline, mesh and collider as
	// they were.
	if(!meshCreator.Cut(slices, firstStays))
		return false;
	outline.points = firstStays ? slices.first : slices.second;
	UpdateMesh();
	// Must follow UpdateMesh: a box collider takes its size from the mesh's bounds and would
	// otherwise fit the slab before the cut.
	UpdateCollider();
	return true;
}

void DynamicShape::AddCollider(ShapeColliderType type)
{
	if(type == ShapeColliderType::None || collider)
		return;
	collider = Owner().Add<Collider>();
	collider->shape = type == ShapeColliderType::BoxCollider ? Collider::Shape::Box : Collider::Shape::Hull;
	// A finger catches a bonus also where a piece falls in front of it.
	collider->canBeTouched = false;
	UpdateCollider();
}

void DynamicShape::UpdateMesh()
{
	meshRenderer->mesh->Set(meshCreator.Mesh());
}

void DynamicShape::UpdateCollider()
{
	if(!collider)
		return;
	if(collider->shape == Collider::Shape::Box) {
		const Bounds &bounds = meshRenderer->mesh->LocalBounds();
		collider->center = bounds.Center();
		collider->size = bounds.Size();
	} else {
		auto hull = std::make_shared<MeshData>();
		hull->positions = meshCreator.HullPoints();
		collider->hull = std::move(hull);
	}
	collider->Rebuild();
}

void DynamicShape::CreateShape()
{
	Object &shape = Object::Create("Shape", &Owner());
	shape.SetLayer(Owner().Layer());
	meshRenderer = shape.Add<MeshRenderer>();
	meshRenderer->mesh = std::make_shared<Mesh>();
	meshRenderer->materials.assign(materials.begin(), materials.end());
	UpdateMesh();
}
