/*
 * Runs the menu from loading to leaving. Created loads the quests and the rivals, FirstFrame fills
 * in the labels and lays out the screen, and from then on the buttons open popups or lead away.
 * Newly won trophies wait in UserDataNP::trophyWinsToAnimate: the counter starts without them, and
 * ShowTrophiesWon hands them to the animation.
 */
#include "ninjaplus/MainMenuNP.h"

#include "core/Config.h"
#include "core/Device.h"
#include "core/EventManager.h"
#include "core/Localization.h"
#include "level/Level.h"
#include "ninjaplus/PopupManagerNP.h"
#include "ninjaplus/UserDataNP.h"
#include "stagecraft/MusicManager.h"
#include "stagecraft/SceneController.h"
#include "ui/Dashboard.h"
#include "ui/PopupController.h"

void MainMenuNP::Describe(Description<MainMenuNP> &d)
{
	d.Field("playButton", &MainMenuNP::playButton);
	d.Field("questsButton", &MainMenuNP::questsButton);
	d.Field("leaderboardButton", &MainMenuNP::leaderboardButton);
	d.Field("homeButton", &MainMenuNP::homeButton);
	d.Field("collectButtonWarning", &MainMenuNP::collectButtonWarning);
	d.Field("trophyGroup", &MainMenuNP::_trophyGroup);
	d.Field("rewardAnimationLayer", &MainMenuNP::rewardAnimationLayer);
	d.Field("roof", &MainMenuNP::roof);
	d.Field("title", &MainMenuNP::title);
	d.Method("On_ButtonUp", &MainMenuNP::On_ButtonUp);
}

void MainMenuNP::Created()
{
	if(MusicManager *music = MusicManager::Instance())
		music->Play("Menu");
	_questDataManager.Init();
	leaderboardData = LeaderboardDataNP::LoadOrCreateNew();
}

void MainMenuNP::Enabled()
{
	Listen(EventManager::OnPhysicalBackButtonPressed, [this] {
		// While a popup is open, the back button doesn't leave the menu.
		if(PopupController::Instance()->visiblePopupCount() == 0)
			GoHome();
	});
}

void MainMenuNP::FirstFrame()
{
	// The next level is the one after the last completed: after 7 it is 8. PlayButtonPressed
	// reckons the same way.
	playButton->SetText(Localization::Get("NINJA_PLUS/LEVEL_X", UserDataNP::GetLastCompletedLevel() + 1));
	playButton->SetAttractionAnimation(true);
	// With 12 trophies, one of them still to be shown, the counter starts at 11.
	_trophyGroup->SetNumTrophies(UserDataNP::GetNumTrophies() - UserDataNP::trophyWinsToAnimate);
	UpdateCollectableQuestsBadge();
	Layout();
	if(Dashboard *dashboard = Dashboard::Instance())
		dashboard->Show(true);
	// Must come after the counter is set, as the routine empties the number that was subtracted
	// there.
	Run(ShowTrophiesWon());
}

void MainMenuNP::Update()
{
	// Compared in each frame, but laid out anew only when the size has changed.
	if(screen != vec2(Device::orthoScreenWidth(), Device::orthoScreenHeight()))
		Layout();
}

void MainMenuNP::Layout()
{
	screen = {Device::orthoScreenWidth(), Device::orthoScreenHeight()};
	const float scale = Device::contentScale(), edge = screen.x / 2.f - Config::uiContentMargin;
	const Device::ScreenMargin margin = Device::screenMargin();
	// Measured from the middle of the screen: with a height of 20 and margins of 1, top is 9 and
	// bottom is -9.
	const float top = screen.y / 2.f - margin.top, bottom = margin.bottom - screen.y / 2.f;
	// Moves a part across the screen and keeps its depth.
	const auto place = [](Object &part, float x, float y) { part.SetPosition({x, y, part.Position().z}); };

	roof->SetScale(Device::contentScaleMax());
	title->SetScale(scale);
	place(*title, 0.f, top - 1.1f - 1.2f * scale);
	homeButton->SetScale(scale);
	place(homeButton->Owner(), homeButton->size().x / 2.f - edge, top - 1.35f);
	_trophyGroup->Owner().SetScale({scale, scale, 1.f});
	place(_trophyGroup->Owner(), edge - .95f * scale, top - 1.35f);

	playButton->SetScale(scale * 1.25f);
	place(playButton->Owner(), 0.f, bottom + 2.75f * scale);
	for(Button *button : {questsButton.Get(), leaderboardButton.Get()}) {
		button->SetScale(scale);
		// Quests to the left and the leaderboard to the right, equally far from the middle.
		place(button->Owner(), (button == questsButton.Get() ? -1.5f : 1.5f) * scale, bottom + 1.15f * scale);
	}
}

Routine MainMenuNP::ShowTrophiesWon()
{
	if(UserDataNP::trophyWinsToAnimate <= 0)
		co_return;
	co_await Wait::Seconds(.15f);
	// Takes the number and leaves 0, so the same trophies aren't celebrated again on the next
	// visit.
	rewardAnimationLayer->PlayTrophyAnimation(std::exchange(UserDataNP::trophyWinsToAnimate, 0), *_trophyGroup);
}

void MainMenuNP::UpdateCollectableQuestsBadge()
{
	const int count = _questDataManager.GetNumberOfCollectableQuests();
	collectButtonWarning->ShowAsNew(count > 0);
	// One reward shows "!", three show "3". With none the text is "!" as well, but ShowAsNew has
	// been told false.
	collectButtonWarning->Init(count > 1 ? std::to_string(count) : "!");
}

// Buttons are told apart by their address; one that is not listed here does nothing.
void MainMenuNP::On_ButtonUp(Button *button)
{
	if(button == playButton.Get())
		PlayButtonPressed();
	else if(button == questsButton.Get())
		QuestsButtonPressed();
	else if(button == leaderboardButton.Get())
		LeaderboardButtonPressed();
	else if(button == homeButton.Get())
		GoHome();
}

void MainMenuNP::PlayButtonPressed()
{
	PopupManagerNP::CreateLevelStartPopup(
		Level::mainLevelSetName, LevelMode::Ninja, UserDataNP::GetLastCompletedLevel() + 1, true)
		->Show(true, true);
}

void MainMenuNP::QuestsButtonPressed()
{
	// The popup gets the menu itself, through which the quests, the trophy counter and the badge
	// can be reached.
	PopupManagerNP::CreateQuestsPopup(*this)->Show(true, true);
}

void MainMenuNP::LeaderboardButtonPressed()
{
	const int trophies = UserDataNP::GetNumTrophies();
	// First let the rivals win, then rank them, so that the list shows their new trophies. The
	// player's own number is read afresh each time.
	leaderboardData.UpdatePlayerData(trophies);
	PopupManagerNP::CreateLeaderboardPopup(
		leaderboardData.RankWithUser(Localization::Translate("NINJA_PLUS/YOU"), trophies))
		->Show(true, true);
}

void MainMenuNP::GoHome()
{
	SceneController::LoadSceneWithLoader("Menu", std::nullopt);
}
