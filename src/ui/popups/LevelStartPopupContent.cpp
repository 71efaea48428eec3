/*
 * Presents a level before it is played and starts it on request. Init stores which level it is,
 * fills the showcase and the booster row through Fill, and logs the opening; Play then checks the
 * energy and loads the game scene. Fill and StartLevel are virtual, so a derived popup can change
 * what is shown and what is started.
 */
#include "ui/popups/LevelStartPopupContent.h"

#include "core/Localization.h"
#include "data/DataManager.h"
#include "stagecraft/SceneController.h"
#include "ui/popups/LevelEvents.h"
#include "ui/popups/PopupManager.h"

void LevelStartPopupContent::Describe(Description<LevelStartPopupContent> &d)
{
	d.Base<PopupContent>();
	d.Field("showcase", &LevelStartPopupContent::showcase);
	d.Optional("boosterContainer", &LevelStartPopupContent::boosterContainer);
	d.Field("btnPlay", &LevelStartPopupContent::btnPlay);
	d.Method("On_ButtonUp", &LevelStartPopupContent::On_ButtonUp);
}

void LevelStartPopupContent::Init(const std::string &aLevelSetName, LevelMode aLevelMode, int aLevel, bool openByUser)
{
	levelSetName = aLevelSetName;
	levelMode = aLevelMode;
	level = aLevel;
	popupOpenedByUser = openByUser;
	popup().SetTitleText(Localization::Get("GAMEPLAY/LEVEL_X", level));
	btnPlay->SetAttractionAnimation(true);
	// Comes after the fields are set, because Fill reads them.
	Fill();
	Log("Open");
}

void LevelStartPopupContent::Fill()
{
	// Without data for the level, the showcase and boosters are left as they are.
	if(const auto data = DataManager::Instance()->GetLevelData(levelSetName, level)) {
		showcase->Init(*data, levelMode);
		boosterContainer->Init(levelMode, *data);
	}
}

void LevelStartPopupContent::StartLevel()
{
	SceneController::LoadGame(levelSetName, levelMode, level);
}

void LevelStartPopupContent::On_ButtonUp(Button *button)
{
	if(button->buttonName() != "Play")
		return button->ReportUnknown();
	if(hasStarted)
		return;
	// Logged before the energy check, so presses that fail it count too.
	Log("Play");
	if(!PopupManager::HasEnergyFor(levelSetName, level, "LevelStart"))
		return;
	// Set only past the energy check, so a failed press can be repeated.
	hasStarted = true;
	StartLevel();
}

void LevelStartPopupContent::OnCloseButtonPressed()
{
	PopupContent::OnCloseButtonPressed();
	Log("Close");
}

void LevelStartPopupContent::Log(const std::string &event) const
{
	LogLevelEvent("LevelStart", levelSetName, levelMode, level, event + (popupOpenedByUser ? ":ByUser" : ":ByGame"));
}
