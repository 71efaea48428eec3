/*
 * Previews the boards of the chosen level and starts it in Ninja mode.
 */
#include "ninjaplus/LevelStartPopupContentNP.h"

#include "level/Level.h"
#include "ninjaplus/LevelBuilderNP.h"
#include "stagecraft/SceneController.h"

void LevelStartPopupContentNP::Fill()
{
	// Without a level to build, the showcase is left alone.
	if(const auto data = LevelBuilderNP::Build(level))
		showcase->Init(*data, LevelMode::Ninja);
}

void LevelStartPopupContentNP::StartLevel()
{
	SceneController::LoadGameNP(Level::mainLevelSetName, LevelMode::Ninja, level);
}
