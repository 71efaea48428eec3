/*
 * Sets both lines by text key: the first is fixed, and the second has a Ninja form, with the
 * MASTER form for other modes.
 */
#include "ui/popups/DailyChallengeImage.h"

void DailyChallengeImage::Describe(Description<DailyChallengeImage> &d)
{
	d.Field("label1", &DailyChallengeImage::label1);
	d.Field("label2", &DailyChallengeImage::label2);
}

void DailyChallengeImage::Init(LevelMode levelMode)
{
	label1->SetText("LEVEL_MODE/DAILY_CHALLENGE/TITLE_PART_1");
	label2->SetText(levelMode == LevelMode::Ninja ? "LEVEL_MODE/DAILY_CHALLENGE/TITLE_PART_2_NINJA"
												  : "LEVEL_MODE/DAILY_CHALLENGE/TITLE_PART_2_MASTER");
}
