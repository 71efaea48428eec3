/*
 * Each frame, Update tests the piece against the camera found in the first frame and destroys it
 * once it lies behind or below the view. With a model set, the test runs from the start; without
 * one, the object must first have been seen and then become invisible. A game reset destroys it at
 * once.
 */
#include "stagecraft/Remover.h"

#include "core/EventManager.h"
#include "engine/base/Log.h"
#include "engine/scene/Object.h"

void Remover::Describe(Description<Remover> &d)
{
	d.Field("model", &Remover::model);
}

bool Remover::IsBelowView(const Camera &camera, const Object &piece, const Renderer &renderer)
{
	// The piece's upper end, with some room to spin.
	const vec3 top = piece.WorldPosition() + vec3(0.f, renderer.WorldBounds().Size().y, 0.f);
	return camera.WorldToScreen(top).y < 0.f;
}

void Remover::Enabled()
{
	Listen(EventManager::OnGameReset, &Remover::DestroyPiece);
}

void Remover::FirstFrame()
{
	cam = Camera::Find("PerspectiveCamera");
	if(!cam)
		cam = Camera::Main();
	renderer = (model ? *model : Owner()).Get<Renderer>();
	if(!renderer)
		Log::Warning("Remover: Renderer not found!");
	checkPosition = bool(model);
}

void Remover::BecameInvisible()
{
	if(hasBecomeVisible)
		checkPosition = true;
}

void Remover::Update()
{
	if(!checkPosition || !renderer || !cam)
		return;
	// Depth is compared first, so that a piece level with the camera or behind it goes without the
	// screen test.
	const bool isBehindCamera = Owner().WorldPosition().z <= cam->Owner().WorldPosition().z;
	if(isBehindCamera || IsBelowView(*cam, Owner(), *renderer))
		DestroyPiece();
}

void Remover::DestroyPiece()
{
	// The callback runs before Destroy, while the object can still be used.
	if(onDestroyed)
		onDestroyed(Owner());
	Destroy();
}
