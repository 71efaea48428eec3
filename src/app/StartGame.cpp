/*
 * Registers the components before loading the practice scene, which needs them by name.
 */
#include "app/StartGame.h"

#include "app/Components.h"
#include "app/PracticeBoard.h"
#include "engine/scene/World.h"

void StartGame()
{
	RegisterAppComponents();
	RegisterComponent<PracticeBoard>("PracticeBoard");
	World::LoadScene("Practice");
}
