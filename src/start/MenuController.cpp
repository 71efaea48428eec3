#include "start/MenuController.h"

#include "core/EventManager.h"
#include "data/DataManager.h"
#include "engine/scene/Template.h"
#include "online/AchievementManager.h"
#include "stagecraft/MusicManager.h"
#include "stagecraft/QualityManager.h"
#include "stagecraft/SceneController.h"
#include "start/CloudCurtain.h"
#include "start/NewsManager.h"
#include "ui/Dashboard.h"
#include "ui/PopupController.h"
#include "ui/popups/PopupManager.h"

namespace {

Popup *CreateNews()
{
	NewsManager &news = *NewsManager::Instance();
	const NewsItem item = news.NewsItems().front();
	Popup *popup = PopupManager::CreateNews(item, NewsManager::GetCachePath(item));
	news.DidShowNews(item.newsId);
	return popup;
}

}

void MenuController::Describe(Description<MenuController> &d)
{
	d.Field("mainMenuPrefab", &MenuController::mainMenuPrefab);
	d.Field("mapMenuPrefab", &MenuController::mapMenuPrefab);
	d.Method("ShowMainMenu", &MenuController::ShowMainMenu);
}

void MenuController::Created()
{
	CheckAppUpdateNotice();
	QualityManager::GameInittedToHomeScreen();
	AchievementManager::GameInittedToHomeScreen();
	MusicManager::Instance()->Play("Menu");
}

void MenuController::FirstFrame()
{
	if(SceneController::GetSceneArgument<std::string>("show") != "map")
		return ShowMainMenu();
	ShowMap(SceneController::GetSceneArgument<int>("level_to_show").value_or(0),
		SceneController::GetSceneArgument<bool>("open_new_level").value_or(false),
		SceneController::GetSceneArgument<ShowReason>("show_reason").value_or(ShowReason::PlayerStartsGame));
}

void MenuController::Enabled()
{
	Listen(EventManager::OnAppUpdateRequired, [this] { ShowAppUpdatePopup(true); });
	Listen(EventManager::OnAppUpdateRecommended, [this] { ShowAppUpdatePopup(false); });
	Listen(EventManager::OnPopupLayerInvisible, [this] {
		if(std::exchange(isAppUpdateNoticeWaiting, false))
			CheckAppUpdateNotice();
	});
}

void MenuController::CheckAppUpdateNotice()
{
	const DataManager &data = *DataManager::Instance();
	if(data.appUpdateRequried() || data.appUpdateRecommended())
		ShowAppUpdatePopup(data.appUpdateRequried());
}

void MenuController::ShowAppUpdatePopup(bool isMajorUpdate)
{
	if(PopupController::Instance()->visiblePopupCount() > 0)
		isAppUpdateNoticeWaiting = true;
	else
		PopupManager::CreateAppUpdate(isMajorUpdate)->Show(true, true);
}

void MenuController::Change(std::function<void()> view)
{
	if(!mainMenu && !mapMenu)
		return view();
	if(clouds)
		return;
	Dashboard::Instance()->Hide(true);
	clouds = Template::Instantiate("Cloud Curtain", &Owner());
	clouds->Get<CloudCurtain>()->Change(std::move(view));
}

void MenuController::ShowMainMenu()
{
	Change([this] {
		if(!mainMenu)
			mainMenu = Template::Instantiate(mainMenuPrefab, &Owner())->Get<MainMenu>();
		mainMenu->Owner().SetActive(true);
		if(mapMenu)
			mapMenu->Owner().SetActive(false);
	});
}

void MenuController::ShowMap(int levelToShow, bool allowPopupAtStart, ShowReason showReason)
{
	Change([=, this] {
		if(!mapMenu) {
			mapMenu = Template::Instantiate(mapMenuPrefab, &Owner())->Get<MapMenu>();
			mapMenu->hasNews = [] { return NewsManager::Instance()->ShouldShowNews(); };
			mapMenu->createNews = &CreateNews;
		}
		mapMenu->Owner().SetActive(true);
		if(mainMenu)
			mainMenu->Owner().SetActive(false);
		mapMenu->ShowMap(levelToShow, allowPopupAtStart, showReason);
		Dashboard::Instance()->Show(showReason == ShowReason::PlayerStartsGame);
	});
}
