/*
 * Shows the stage counted from one: number 1 of 4 stages gives 2 and 4.
 */
#include "ninjaplus/StageIndicatorNP.h"

#include "core/Localization.h"

void StageIndicatorNP::SetCurrentStage(int number)
{
	stageLabel->SetText(Localization::Get("NINJA_PLUS/STAGE_X_OF_Y", number + 1, numStages));
}
