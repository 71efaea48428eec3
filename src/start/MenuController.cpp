/*
 * Shows the home screen or the map and changes between them behind clouds. The scene's arguments
 * choose the first view: Prepare readies it during loading, and PrepareRest readies the others
 * over later frames. ShowMainMenu and ShowMap wrap their work in a function for Change, which runs
 * it at once or gives it to the curtain. Notices of a newer version wait until no popup is open.
 */
#include "start/MenuController.h"

#include <algorithm>

#include "core/EventManager.h"
#include "data/DataManager.h"
#include "engine/render/PrepareDrawing.h"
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

constexpr const char *HOME = "Home", *MAP = "Map Menu";

bool BeginsWithMap()
{
	// A missing argument equals no text, so the scene then begins with the home screen.
	return SceneController::GetSceneArgument<std::string>("show") == "map";
}

// Needs at least one item. It is copied, and the popup made first, because DidShowNews removes the
// item from the list and deletes its picture.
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
	d.Method("ShowMainMenu", &MenuController::ShowMainMenu);
}

World::Preparation MenuController::Prepare(const std::string &scene)
{
	if(scene != "Scenes/Menu")
		return PreparePictures({});
	if(!BeginsWithMap())
		return PrepareTemplate(HOME);
	return [prepareMenu = PrepareTemplate(MAP), prepareLand = Map::Prepare()] {
		// The slower part sets the progress: .4 and .9 give .4, and 1 comes only when both are
		// done.
		return std::min(prepareMenu(), prepareLand());
	};
}

Routine MenuController::PrepareRest()
{
	// The loading screen has to come at once, whenever it is needed.
	std::vector<World::Preparation> preparations{PrepareTemplate(MAP), Map::Prepare()};
	for(const char *name : {"Scenes/Loader", "Store", HOME})
		preparations.push_back(PrepareTemplate(name));
	// One after another, with a frame between the steps, so that the screen keeps moving.
	for(const World::Preparation &prepare : preparations)
		while(prepare() < 1.f)
			co_await Wait::NextFrame();
}

void MenuController::Created()
{
	// Catches a notice that was known before this scene began; the events bring later ones.
	CheckAppUpdateNotice();
	QualityManager::GameInittedToHomeScreen();
	AchievementManager::GameInittedToHomeScreen();
	MusicManager::Instance()->Play("Menu");
}

void MenuController::FirstFrame()
{
	Run(PrepareRest());
	if(!BeginsWithMap())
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
		// The flag is cleared before the check, which may set it again if another popup is open by
		// then.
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
	// With no view yet there is nothing for clouds to hide.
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
		// Made once and afterwards only switched on and off, so the screen keeps its state.
		if(!mainMenu)
			mainMenu = Template::Instantiate(HOME, &Owner())->Get<MainMenu>();
		mainMenu->Owner().SetActive(true);
		if(mapMenu)
			mapMenu->Owner().SetActive(false);
	});
}

void MenuController::ShowMap(int levelToShow, bool allowPopupAtStart, ShowReason showReason)
{
	// The arguments are copied, since behind clouds the function runs after this call has
	// returned.
	Change([=, this] {
		if(!mapMenu) {
			mapMenu = Template::Instantiate(MAP, &Owner())->Get<MapMenu>();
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
