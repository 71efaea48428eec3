#pragma once

#include <string>

#include "core/GameTypes.h"

class PlayedLevel;
class Popup;
struct RewardData;

// Makes every popup of the game, filled and not yet shown: PopupManager::CreateSettings("Home")->Show(true, true).
// They are none, and an error stands in the log, in a scene without a PopupController.
namespace PopupManager {

// The way through a level
Popup *CreateLevelStartPopup(const std::string &levelSetName, LevelMode levelMode, int level, bool openByUser);
Popup *CreatePausePopup(PlayedLevel &level);
Popup *CreateLevelCompletePopup(PlayedLevel &level);
Popup *CreateLevelFailedPopup(PlayedLevel &level);

// The map
Popup *CreateCollectReward(const RewardData &reward);
Popup *CreateRoadblock(const std::string &roadblockId, const std::string &levelSetName, LevelMode levelMode);
Popup *CreateDailyChallengePopup(LevelMode levelMode);
// A level set that the player cannot play yet, one that has just opened, and one whose levels come at that time (GMT
// seconds). The main set stands for its Ninja mode.
Popup *CreateLevelModeRequiretments(const std::string &levelSetName);
Popup *CreateLevelModeUnlocked(const std::string &levelSetName);
Popup *CreateLevelModeWaitPopup(const std::string &levelSetName, int64_t expireTime);

// Lives and boosters. refererInfo says who asked.
Popup *CreateOutOfEnergyPopup(int neededEnergy, const std::string &refererInfo);
Popup *CreateEnergyBuyBigPopup(const std::string &refererInfo);
// What a booster does.
Popup *CreateBoosterInfo(BoosterType type);

// Settings and information
Popup *CreateSettings(const std::string &refererInfo);
Popup *CreateAbout();
Popup *CreateAchievements();
Popup *CreateAppUpdate(bool isMajorUpdate);
Popup *CreateError();
// Texts may be terms. Without a popupTitle there is no banner.
Popup *CreateTextInfo(const std::string &popupTitle, const std::string &textTitle, const std::string &text,
	const std::string &buttonText, bool isCloseButtonVisible);
Popup *CreateUpdateFeaturesPopup();
Popup *CreateUserDataSaveFailed();

}
