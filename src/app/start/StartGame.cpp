#include "app/start/StartGame.h"

#include "app/Components.h"
#include "board/Components.h"
#include "app/PracticeBoard.h"
#include "app/start/SceneCommand.h"
#include "engine/scene/World.h"
#include "shape/Components.h"
#include "ui/Components.h"

void StartGame()
{
	RegisterAppComponents();
	RegisterShapeComponents();
	RegisterBoardComponents();
	RegisterUiComponents();
	RegisterComponent<PracticeBoard>("PracticeBoard");
	RegisterSceneCommand();
	World::LoadScene("Practice");
}
