/*
 * Registers the component classes of this mode, each under a name spelt like the class itself. One
 * call of the function registers them all, and nothing is created by it here. The entries are in
 * alphabetical order, which makes a missing or doubled one easy to find.
 */
#include "ninjaplus/Components.h"

#include "ninjaplus/ExtraSlashBuyContentNP.h"
#include "ninjaplus/GameControllerNP.h"
#include "ninjaplus/LeaderboardButtonNP.h"
#include "ninjaplus/LeaderboardPopUpContentNP.h"
#include "ninjaplus/LevelCompletePopupContentNP.h"
#include "ninjaplus/LevelFailedContentNP.h"
#include "ninjaplus/LevelStartPopupContentNP.h"
#include "ninjaplus/MainMenuNP.h"
#include "ninjaplus/PreboosterControllerNP.h"
#include "ninjaplus/QuestsPopupContentNP.h"
#include "ninjaplus/StageEndExtraSlash.h"
#include "ninjaplus/StageHudNP.h"
#include "ninjaplus/StageIndicatorNP.h"
#include "ninjaplus/StreakGroup.h"
#include "ninjaplus/YouWillLoseStreakContent.h"

// Some classes have no header of their own name among the includes, such as LeaderboardRow,
// QuestRow and TrophyGroup, and reach this place through the others. A class that moves to another
// header must still be reached from here, since registering it names its type.
void RegisterNinjaPlusComponents()
{
	RegisterComponent<ExtraSlashBuyContentNP>("ExtraSlashBuyContentNP");
	RegisterComponent<GameControllerNP>("GameControllerNP");
	RegisterComponent<LeaderboardButtonNP>("LeaderboardButtonNP");
	RegisterComponent<LeaderboardPopUpContentNP>("LeaderboardPopUpContentNP");
	RegisterComponent<LeaderboardRow>("LeaderboardRow");
	RegisterComponent<LevelCompletePopupContentNP>("LevelCompletePopupContentNP");
	RegisterComponent<LevelFailedContentNP>("LevelFailedContentNP");
	RegisterComponent<LevelStartPopupContentNP>("LevelStartPopupContentNP");
	RegisterComponent<MainMenuNP>("MainMenuNP");
	RegisterComponent<PreboosterControllerNP>("PreboosterControllerNP");
	RegisterComponent<QuestRow>("QuestRow");
	RegisterComponent<QuestsPopupContentNP>("QuestsPopupContentNP");
	RegisterComponent<RewardAnimationLayer>("RewardAnimationLayer");
	RegisterComponent<StageEndExtraSlash>("StageEndExtraSlash");
	RegisterComponent<StageHudNP>("StageHudNP");
	RegisterComponent<StageIndicatorNP>("StageIndicatorNP");
	RegisterComponent<StreakGroup>("StreakGroup");
	RegisterComponent<StreakPowerController>("StreakPowerController");
	RegisterComponent<StreakPowerItems>("StreakPowerItems");
	RegisterComponent<TrophyGroup>("TrophyGroup");
	RegisterComponent<YouWillLoseStreakContent>("YouWillLoseStreakContent");
}
