/*
 * Shows a lost level and settles the energy that it costs. OnEnterScreen decides whether energy is
 * due and starts the heart; ChangeEnergyCount then takes it from whichever comes first: the
 * heart's callback, a restart or the destruction of this content. The energyCountWillChange flag,
 * shared by these paths, keeps it from being taken twice. The buttons lead back to the map or,
 * with enough energy, into a new try.
 */
#include "ui/popups/LevelFailedContent.h"

#include "data/DataManager.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "stagecraft/MusicManager.h"
#include "stagecraft/SoundManager.h"
#include "ui/popups/LevelEvents.h"
#include "ui/popups/PopupManager.h"

namespace {

// The first is a share of the default volume: a default of .8 fades to .36.
constexpr float SOFT_MUSIC = .45f, MUSIC_FADE_TIME = .4f;

}

void LevelFailedContent::Describe(Description<LevelFailedContent> &d)
{
	d.Base<PopupContent>();
	d.Field("buttonRestart", &LevelFailedContent::buttonRestart);
	d.Field("imageRenderer", &LevelFailedContent::imageRenderer);
	d.Field("soundFailed", &LevelFailedContent::soundFailed);
	d.Method("On_ButtonUp", &LevelFailedContent::On_ButtonUp);
}

void LevelFailedContent::Init(PlayedLevel &played)
{
	gameController = played;
	// Copies, because Log and ChangeEnergyCount still need them after GoBackToMap, and as late as
	// Destroyed.
	levelSetName = played.levelSetName();
	levelMode = played.levelMode();
	level = played.level();
	buttonRestart->SetAttractionAnimation(true);
	imageRenderer->SetSprite(levelMode == LevelMode::Ninja ? "Failed Ninja" : "Failed Master");
	Log("Open");
}

void LevelFailedContent::OnWillEnterScreen()
{
	PopupContent::OnWillEnterScreen();
	// OnWillExitScreen tests the same field, so the volume is only raised again where it was
	// lowered here.
	if(!soundFailed)
		return;
	if(MusicManager *music = MusicManager::Instance()) {
		music->SetVolume(SOFT_MUSIC * music->DefaultVolume(), MUSIC_FADE_TIME);
		// Who gives up may have slowed it down.
		music->SetPitch(1.f, MUSIC_FADE_TIME);
	}
	if(SoundManager *sounds = SoundManager::Instance())
		sounds->Play(soundFailed);
}

void LevelFailedContent::OnEnterScreen()
{
	PopupContent::OnEnterScreen();
	energyCountWillChange = gameController && gameController->hasLevelPlayed() &&
							DataManager::Instance()->EnergyCountForStartLevel(levelSetName, level) > 0;
	if(!energyCountWillChange)
		return;
	Object *heart = Template::Instantiate("Broken Heart", &Owner());
	heart->SetPosition({Random::Range(-1.75f, -1.5f), 0.f, -.5f});
	brokenHeartAnim = heart->Get<BrokenHeartAnimation>();
	brokenHeartAnim->Play([this] { ChangeEnergyCount(); });
}

void LevelFailedContent::OnWillExitScreen()
{
	PopupContent::OnWillExitScreen();
	if(!soundFailed)
		return;
	if(MusicManager *music = MusicManager::Instance())
		music->SetVolume(music->DefaultVolume(), MUSIC_FADE_TIME);
}

void LevelFailedContent::OnExitScreen()
{
	if(brokenHeartAnim)
		brokenHeartAnim->Owner().Destroy();
	PopupContent::OnExitScreen();
}

void LevelFailedContent::Destroyed()
{
	// Takes what is still due if the popup goes before the heart has called back.
	ChangeEnergyCount();
}

void LevelFailedContent::ChangeEnergyCount()
{
	// Clears the flag before taking the energy, so a later call does nothing.
	if(std::exchange(energyCountWillChange, false))
		DataManager::Instance()->GetLevelFailEnergyFromUser(levelSetName, level);
}

void LevelFailedContent::On_ButtonUp(Button *button)
{
	if(hasChosen)
		return;
	// Restart sets hasChosen itself, and only once there is enough energy. A button of any other
	// name cancels.
	if(button->buttonName() == "Restart")
		return Restart();
	hasChosen = true;
	Cancel();
}

void LevelFailedContent::Cancel()
{
	gameController->GoBackToMap();
	Log("Cancel");
}

void LevelFailedContent::Restart()
{
	Log("RestartGame");
	// The lost life no longer counts for the next try, even if the heart has yet to break.
	ChangeEnergyCount();
	// When this fails the popup stays open and hasChosen stays false, so the player can press
	// again.
	if(!PopupManager::HasEnergyFor(levelSetName, level, "LevelFailed"))
		return;
	hasChosen = true;
	gameController->ResetLevel();
	// Has to be set before Close, which is what leads to the callback.
	popup().SetCloseCallBack(*gameController, &PlayedLevel::ReStartStage);
	popup().Close(true, true);
}

void LevelFailedContent::Log(const std::string &event) const
{
	LogLevelEvent("LevelFailed", levelSetName, levelMode, level, event);
}
