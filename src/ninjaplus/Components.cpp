#include "ninjaplus/Components.h"

#include "ninjaplus/LeaderboardPopUpContentNP.h"
#include "ninjaplus/LevelCompletePopupContentNP.h"
#include "ninjaplus/LevelStartPopupContentNP.h"
#include "ninjaplus/MainMenuNP.h"
#include "ninjaplus/PreboosterControllerNP.h"
#include "ninjaplus/QuestsPopupContentNP.h"
#include "ninjaplus/StreakGroup.h"

void RegisterNinjaPlusComponents()
{
	RegisterComponent<LeaderboardPopUpContentNP>("LeaderboardPopUpContentNP");
	RegisterComponent<LeaderboardRow>("LeaderboardRow");
	RegisterComponent<LevelCompletePopupContentNP>("LevelCompletePopupContentNP");
	RegisterComponent<LevelStartPopupContentNP>("LevelStartPopupContentNP");
	RegisterComponent<MainMenuNP>("MainMenuNP");
	RegisterComponent<PreboosterControllerNP>("PreboosterControllerNP");
	RegisterComponent<QuestRow>("QuestRow");
	RegisterComponent<QuestsPopupContentNP>("QuestsPopupContentNP");
	RegisterComponent<RewardAnimationLayer>("RewardAnimationLayer");
	RegisterComponent<StreakGroup>("StreakGroup");
	RegisterComponent<StreakPowerItems>("StreakPowerItems");
	RegisterComponent<TrophyGroup>("TrophyGroup");
}
