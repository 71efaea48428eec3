/*
 * Titles the popup of a lost level with the level's number.
 */
#include "ninjaplus/LevelFailedContentNP.h"

#include "core/Localization.h"

void LevelFailedContentNP::Init(PlayedLevel &level)
{
	LevelFailedContent::Init(level);
	popup().SetTitleText(Localization::Get("GAMEPLAY/LEVEL_X", level.level()));
}
