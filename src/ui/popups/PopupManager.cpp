#include "ui/popups/PopupManager.h"

#include <cstdio>

#include "core/Localization.h"
#include "core/MainTimer.h"
#include "core/Timer.h"
#include "data/Booster.h"
#include "data/InGameItemKeys.h"
#include "engine/base/Log.h"
#include "ui/PopupController.h"
#include "ui/popups/AchievementsContent.h"
#include "ui/popups/AppUpdatePopupContent.h"
#include "ui/popups/CollectRewardContent.h"
#include "ui/popups/DailyChallengeContent.h"
#include "ui/popups/LevelCompletePopupContent.h"
#include "ui/popups/LevelFailedContent.h"
#include "ui/popups/LevelModeContent.h"
#include "ui/popups/LevelStartPopupContent.h"
#include "ui/popups/PausePopupContent.h"
#include "ui/popups/RoadblockContent.h"
#include "ui/popups/SettingsPopupContent.h"
#include "ui/popups/TextInfoPopupContent.h"

namespace {

// A popup whose content needs nothing more.
Popup *Create(const std::string &name)
{
	PopupController *controller = PopupController::Instance();
	return controller ? controller->CreatePopup(name) : nullptr;
}

// When the next life comes, or that all are there.
std::string NextLife()
{
	const auto timer = MainTimer::Instance()->GetTimer(InGameItemKeys::GetEnergyKey());
	if(!timer || !timer->isRunning())
		return "LIFE/LIFE_IS_FULL";
	const Utils::HoursMinutesSeconds left = timer->GetTime();
	char seconds[8];
	std::snprintf(seconds, sizeof seconds, "%02d", left.seconds);
	return Localization::Get("LIFE/MORE_IN_XX_YY", left.hours * 60 + left.minutes, seconds);
}

}

Popup *PopupManager::CreateLevelStartPopup(
	const std::string &levelSetName, LevelMode levelMode, int level, bool openByUser)
{
	return PopupController::Create<LevelStartPopupContent>("Level Start", levelSetName, levelMode, level, openByUser);
}

Popup *PopupManager::CreatePausePopup(PlayedLevel &level)
{
	return PopupController::Create<PausePopupContent>("Pause", level);
}

Popup *PopupManager::CreateLevelCompletePopup(PlayedLevel &level)
{
	return PopupController::Create<LevelCompletePopupContent>("Level Complete", level);
}

Popup *PopupManager::CreateLevelFailedPopup(PlayedLevel &level)
{
	return PopupController::Create<LevelFailedContent>("Level Failed", level);
}

Popup *PopupManager::CreateCollectReward(const RewardData &reward)
{
	return PopupController::Create<CollectRewardContent>("Collect Reward", reward);
}

Popup *PopupManager::CreateRoadblock(
	const std::string &roadblockId, const std::string &levelSetName, LevelMode levelMode)
{
	return PopupController::Create<RoadblockContent>("Roadblock", roadblockId, levelSetName, levelMode);
}

Popup *PopupManager::CreateDailyChallengePopup(LevelMode levelMode)
{
	return PopupController::Create<DailyChallengeContent>("Daily Challenge", levelMode);
}

Popup *PopupManager::CreateLevelModeRequiretments(const std::string &levelSetName)
{
	return PopupController::Create<LevelModeContent>("Level Mode", LevelModeNews::Required, levelSetName);
}

Popup *PopupManager::CreateLevelModeUnlocked(const std::string &levelSetName)
{
	return PopupController::Create<LevelModeContent>("Level Mode", LevelModeNews::Unlocked, levelSetName);
}

Popup *PopupManager::CreateLevelModeWaitPopup(const std::string &levelSetName, int64_t expireTime)
{
	return PopupController::Create<LevelModeContent>("Level Mode", LevelModeNews::Wait, levelSetName, expireTime);
}

Popup *PopupManager::CreateOutOfEnergyPopup(int, const std::string &)
{
	return CreateTextInfo("LIFE/TITLE", "LIFE/OUT_OF_LIFE", NextLife(), "BUTTON/OK", true);
}

Popup *PopupManager::CreateEnergyBuyBigPopup(const std::string &)
{
	return CreateTextInfo("", "LIFE/TITLE", NextLife(), "BUTTON/OK", true);
}

Popup *PopupManager::CreateBoosterInfo(BoosterType type)
{
	return CreateTextInfo(
		"", Booster::GetLocalizedName(type, true), Booster::GetLocalizedInfo(type), "BUTTON/OK", true);
}

Popup *PopupManager::CreateSettings(const std::string &refererInfo)
{
	return PopupController::Create<SettingsPopupContent>("Settings", refererInfo);
}

Popup *PopupManager::CreateAbout()
{
	return Create("About");
}

Popup *PopupManager::CreateAchievements()
{
	return PopupController::Create<AchievementsContent>("Achievements");
}

Popup *PopupManager::CreateAppUpdate(bool isMajorUpdate)
{
	return PopupController::Create<AppUpdatePopupContent>("App Update", isMajorUpdate);
}

Popup *PopupManager::CreateError()
{
	return Create("Error");
}

Popup *PopupManager::CreateTextInfo(const std::string &popupTitle, const std::string &textTitle,
	const std::string &text, const std::string &buttonText, bool isCloseButtonVisible)
{
	return PopupController::Create<TextInfoPopupContent>(
		"Text Info", popupTitle, textTitle, text, buttonText, isCloseButtonVisible);
}

Popup *PopupManager::CreateUpdateFeaturesPopup()
{
	return Create("Update Features");
}

Popup *PopupManager::CreateUserDataSaveFailed()
{
	return Create("User Data Save Failed");
}
