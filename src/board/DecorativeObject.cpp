/*
 * Makes a thin two-faced slab from a picture, lays it on the board and decides what a cut does to
 * it. A cut through it shatters the slab and destroys the object; one that passes by may still
 * carry it off.
 */
#include "board/DecorativeObject.h"

#include "core/Math.h"
#include "engine/base/Random.h"
#include "engine/render/MeshShapes.h"
#include "engine/render/Sprite.h"
#include "shape/BoundaryShape.h"
#include "shape/ShatteredObjectPiece.h"

namespace {

constexpr float THICKNESS = .01f;

// A slab with the picture on both faces. Its rims take the picture's empty corner, or they would glitter.
MeshData PictureSlab(vec2 measures)
{
	MeshData slab = MeshShapes::Box(vec3(measures, THICKNESS));
	for(size_t i = 0; i < slab.uvs.size(); ++i)
		if(slab.normals[i].z == 0.f)
			slab.uvs[i] = vec2(0.f);
	return slab;
}

}

void DecorativeObject::Describe(Description<DecorativeObject> &d)
{
	d.Base<MoveableObject>();
	d.Field("model", &DecorativeObject::model);
}

void DecorativeObject::Init(
	BoardKeeper *keeper, BoundaryShape &board, const LevelDecalData &data, const Sprite &picture)
{
	model->mesh = std::make_shared<Mesh>(PictureSlab(picture.size * data.scale));
	model->OwnMaterial().texture = picture.texture;
	UpdateSizes();
	// Those that lie on one another must not lie in one another.
	distanceFromShape += Random::Range(0.f, distanceFromShape);
	LevelObjectData start = data;
	start.unbinded = false;
	MoveableObject::Init(keeper, board, board.OthersContainer(), start, 0.f, data.rotation);
	StayInPlace();
}

void DecorativeObject::OnBoardCut(const BoardCut &cut)
{
	const float radius = std::max(size().x, size().y) * .5f;
	// The circle reaches half the longer side, whatever the rotation. Crossing comes first, so a
	// slab is cut even when its centre lies on the part that stays; only an uncrossed one is
	// judged by its centre.
	if(Math::CircleCollidesSegment(position(), radius, cut.from, cut.to))
		Slice(cut);
	else if(!cut.TakesAway(position()))
		return;
	else if(cut.IsHard())
		KnockOff(cut, {1.f, 1.2f});
	else
		RideWith(cut);
}

void DecorativeObject::Slice(const BoardCut &cut)
{
	Detach();
	// Moved to the board's parent, so that Destroy below does not take the halves along.
	model->Owner().SetParent(boundaryShape().Owner().Parent());
	Shatter(*model, cut.plane, {.force = cut.RandomForceForKickedObject(), .torque = vec3(5.f, 5.f, 10.f)});
	Destroy();
}
