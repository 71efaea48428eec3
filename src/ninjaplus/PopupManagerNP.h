#pragma once

#include <string>
#include <vector>

#include "core/GameTypes.h"
#include "ninjaplus/LeaderboardDataNP.h"

class MainMenuNP;
class PlayedLevel;
class Popup;

// Makes the popups that only Ninja Plus has. The others come from PopupManager: the scenes of Ninja Plus have contents
// of their own for some of their names.
namespace PopupManagerNP {

Popup *CreateLevelStartPopup(const std::string &levelSetName, LevelMode levelMode, int level, bool openByUser);
Popup *CreateYouWillLoseStreakPopup(PlayedLevel &level);
Popup *CreateQuestsPopup(MainMenuNP &mainMenu);
// players are ranked, the player among them.
Popup *CreateLeaderboardPopup(const std::vector<LeaderboardPlayer> &players);

}
