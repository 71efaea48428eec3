/*
 * Runs the pause popup of a level. Init remembers the level and the sound settings, and
 * On_ButtonUp sends each button by its name to a setting, a restart, the end of the game or back
 * to play. What follows a restart or a defeat is handed to the popup before it closes, as a
 * callback or as the next popup.
 */
#include "ui/popups/PausePopupContent.h"

#include "core/Localization.h"
#include "data/DataManager.h"
#include "services/AnalyticsManager.h"
#include "ui/popups/PopupManager.h"

static void LogPauseButton(const std::string &event)
{
	AnalyticsManager::LogEvent("UI:Pause:" + event);
}

void PausePopupContent::Describe(Description<PausePopupContent> &d)
{
	d.Base<PopupContent>();
	d.Field("btnMusic", &PausePopupContent::btnMusic);
	d.Field("btnSound", &PausePopupContent::btnSound);
	d.Method("On_ButtonUp", &PausePopupContent::On_ButtonUp);
}

void PausePopupContent::Init(PlayedLevel &level)
{
	gameController = level;
	popup().SetTitleText(level.isDailyChallengeLevel() ? "LEVEL_MODE/DAILY_CHALLENGE/TITLE"
													   : Localization::Get("GAMEPLAY/LEVEL_X", level.level()));
	// The settings at opening, with which OnExitScreen compares the last ones.
	firstSoundSet = DataManager::Instance()->isSoundEnabled();
	firstMusicSet = DataManager::Instance()->isMusicEnabled();
	btnSound->SetOn(firstSoundSet);
	btnMusic->SetOn(firstMusicSet);
}

void PausePopupContent::On_ButtonUp(Button *button)
{
	const std::string &name = button->buttonName();
	if(name == "Sound")
		DataManager::Instance()->SetSoundEnabled(btnSound->isOn());
	else if(name == "Music")
		DataManager::Instance()->SetMusicEnabled(btnMusic->isOn());
	else if(name == "Restart")
		Restart();
	else if(name == "End Game")
		EndGame();
	else if(name == "Resume") {
		popup().Close(true, true);
		LogPauseButton("Resume");
	} else
		button->ReportUnknown();
}

void PausePopupContent::Restart()
{
	const std::string &set = gameController->levelSetName();
	const int level = gameController->level();
	// A level in which the player has not slashed yet starts over for free.
	const int cost =
		gameController->hasLevelPlayed() ? DataManager::Instance()->EnergyCountForStartLevel(set, level) : 0;
	if(cost > 0 && DataManager::Instance()->userData().energyItem()->count() < cost) {
		// Leaves before ResetLevel, so the running level keeps its state when lives are short.
		PopupManager::CreateOutOfEnergyPopup(cost, "LevelReStart")->Show(true, true);
		return;
	}
	gameController->ResetLevel();
	// The level is reset already, but its first stage starts only through this callback of the
	// closing popup.
	popup().SetCloseCallBack(*gameController, &PlayedLevel::ReStartStage);
	popup().Close(true, true);
	LogPauseButton("Restart");
}

void PausePopupContent::EndGame()
{
	// A daily challenge goes straight to the map, with neither UserDidGiveUp nor the popup for a
	// lost level.
	if(gameController->isDailyChallengeLevel())
		return gameController->GoBackToMap();
	// Told before the next popup is made, so that popup is built from a level already given up.
	gameController->UserDidGiveUp();
	popup().SetNextPopup(PopupManager::CreateLevelFailedPopup(*gameController), true);
	popup().Close(true, true);
}

void PausePopupContent::OnCloseButtonPressed()
{
	PopupContent::OnCloseButtonPressed();
	LogPauseButton("Close");
}

void PausePopupContent::OnExitScreen()
{
	PopupContent::OnExitScreen();
	const DataManager &data = *DataManager::Instance();
	// Only the outcome counts: sound switched off and on again leaves no entry.
	if(data.isSoundEnabled() != firstSoundSet)
		LogPauseButton("Sound:" + Utils::ConvertToString(data.isSoundEnabled()));
	if(data.isMusicEnabled() != firstMusicSet)
		LogPauseButton("Music:" + Utils::ConvertToString(data.isMusicEnabled()));
}
