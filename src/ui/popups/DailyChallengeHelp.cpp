#include "ui/popups/DailyChallengeHelp.h"

#include "core/Localization.h"
#include "data/DataManager.h"
#include "meta/DailyChallengeManager.h"

std::string DailyChallengeHelp(LevelMode levelMode)
{
	const int left = DailyChallengeManager::totalPart - 1 -
					 DataManager::Instance()->dailyChallengeManager().GetCurrentPart(levelMode);
	return left == 0   ? "GAME_HELPER/DAILY_CHALLENGE/0_FINAL_LEVEL"
		   : left == 1 ? "GAME_HELPER/DAILY_CHALLENGE/1_LEVEL_LEFT"
					   : Localization::Get("GAME_HELPER/DAILY_CHALLENGE/X_LEVELS_LEFT", left);
}
