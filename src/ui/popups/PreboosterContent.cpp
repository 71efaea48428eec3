/*
 * Fills the booster row from the data of the played level, and on a button press closes the popup
 * and logs the choice to play.
 */
#include "ui/popups/PreboosterContent.h"

#include "data/DataManager.h"
#include "ui/popups/LevelEvents.h"

void PreboosterContent::Describe(Description<PreboosterContent> &d)
{
	d.Base<PopupContent>();
	d.Field("boosterContainer", &PreboosterContent::boosterContainer);
	d.Method("On_ButtonUp", &PreboosterContent::On_ButtonUp);
}

void PreboosterContent::Init(PlayedLevel &level)
{
	gameController = level;
	// Without level data the row is not filled at all, not even with empty places.
	if(const auto data = DataManager::Instance()->GetLevelData(level.levelSetName(), level.level()))
		boosterContainer->Init(level.levelMode(), *data);
}

void PreboosterContent::On_ButtonUp(Button *)
{
	popup().Close(true, true);
	LogBoosterEvent(
		"PreBooster", gameController->levelSetName(), gameController->levelMode(), gameController->level(), "Play");
}
