/*
 * Once the piece has been seen and has then become invisible, Update applies Remover's test for
 * being below the screen and destroys it when it passes. A level restart destroys it in any case.
 */
#include "stagecraft/ShapeRemover.h"

#include "core/EventManager.h"
#include "engine/scene/Object.h"
#include "stagecraft/Remover.h"

void ShapeRemover::Created()
{
	cam = Camera::Find("PerspectiveCamera");
	renderer = Owner().Get<Renderer>();
}

void ShapeRemover::Enabled()
{
	Listen(EventManager::OnLevelRestarted, [this](const std::string &, LevelMode, int) { DestroyPiece(); });
}

void ShapeRemover::BecameInvisible()
{
	if(hasBecomeVisible)
		checkPosition = true;
}

void ShapeRemover::Update()
{
	if(checkPosition && cam && renderer && Remover::IsBelowView(*cam, Owner(), *renderer))
		DestroyPiece();
}

void ShapeRemover::DestroyPiece()
{
	if(gameObjectWillDestroy)
		gameObjectWillDestroy->Destroy();
	else
		Destroy();
}
