/*
 * Adds the first-try badge to the popup of a won level, and replaces the lines of the base class
 * with the total score alone, which is why the base Init must run first.
 */
#include "ninjaplus/LevelCompletePopupContentNP.h"

#include "ninjaplus/UserDataNP.h"

void LevelCompletePopupContentNP::Describe(Description<LevelCompletePopupContentNP> &d)
{
	d.Base<LevelCompletePopupContent>();
	d.Field("firstTryBadge", &LevelCompletePopupContentNP::firstTryBadge);
}

void LevelCompletePopupContentNP::Init(PlayedLevel &level)
{
	LevelCompletePopupContent::Init(level);
	lines = {{"LEVEL_COMPLETE/TOTAL", level.Result().TotalScore()}};
	firstTryBadge->SetActive(UserDataNP::numFailsInLastCompletedLevel == 0);
}
