/*
 * Pairs each popup of Ninja Plus with its template and the class of its content, and passes on
 * what that content needs. The popups are only created here; the caller shows them.
 */
#include "ninjaplus/PopupManagerNP.h"

#include "ninjaplus/LeaderboardPopUpContentNP.h"
#include "ninjaplus/LevelStartPopupContentNP.h"
#include "ninjaplus/QuestsPopupContentNP.h"
#include "ninjaplus/YouWillLoseStreakContent.h"
#include "ui/PopupController.h"

Popup *PopupManagerNP::CreateLevelStartPopup(
	const std::string &levelSetName, LevelMode levelMode, int level, bool openByUser)
{
	return PopupController::Create<LevelStartPopupContentNP>("Level Start", levelSetName, levelMode, level, openByUser);
}

Popup *PopupManagerNP::CreateYouWillLoseStreakPopup(PlayedLevel &level)
{
	return PopupController::Create<YouWillLoseStreakContent>("You Will Lose Streak", level);
}

Popup *PopupManagerNP::CreateQuestsPopup(MainMenuNP &mainMenu)
{
	return PopupController::Create<QuestsPopupContentNP>("Quests Popup", mainMenu);
}

// Expects the players in ranked order, with the player among them, as the rows are built in the
// order given.
Popup *PopupManagerNP::CreateLeaderboardPopup(const std::vector<LeaderboardPlayer> &players)
{
	return PopupController::Create<LeaderboardPopUpContentNP>("Leaderboard Popup", players);
}
