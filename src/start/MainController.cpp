/*
 * Sets up the game's services once, then keeps them running frame by frame and passes system
 * events on to them. Created lets one instance live and runs Init; Enabled ties the events of
 * items, saving, ads and screen locks to their handlers. A failed save only leaves a flag, which
 * Update turns into a popup as soon as one can be shown. Energy state is also kept in the
 * preferences, so it outlives the run.
 */
#include "start/MainController.h"

#include "core/Config.h"
#include "core/Device.h"
#include "core/EventManager.h"
#include "core/HapticFeedback.h"
#include "core/MainTimer.h"
#include "core/Utils.h"
#include "data/DataManager.h"
#include "data/InGameItemKeys.h"
#include "engine/base/Clock.h"
#include "engine/base/Preferences.h"
#include "engine/platform/Haptics.h"
#include "engine/platform/Input.h"
#include "engine/render/Graphics.h"
#include "engine/scene/Object.h"
#include "engine/scene/Template.h"
#include "online/AchievementManager.h"
#include "online/AdManager.h"
#include "online/GSManager.h"
#include "online/NotificationManager.h"
#include "online/SessionManager.h"
#include "online/downloads/DownloadManager.h"
#include "services/AnalyticsManager.h"
#include "services/GSEventManager.h"
#include "stagecraft/AudioSettings.h"
#include "stagecraft/MusicManager.h"
#include "stagecraft/QualityManager.h"
#include "stagecraft/SceneController.h"
#include "start/HouseAdvert.h"
#include "ui/AchievementBanner.h"
#include "ui/PopupController.h"
#include "ui/QualityPanel.h"
#include "ui/WaitIndicator.h"
#include "ui/popups/PopupManager.h"
#include "ui/popups/PracticeShop.h"

namespace {

// A back key that is held down goes back again after so many seconds.
constexpr double BACK_KEY_PAUSE = .75;
constexpr const char *NO_ENERGY_KEY = "UserHasNoEnergy";

Ref<MainController> mainController;

// Not on the way to another scene, which would take the popup away.
bool CanShowPopups()
{
	return World::SceneName() == SceneController::currentSceneName() && PopupController::Instance();
}

// This device knows one player and confirms at once what he achieves.
AchievementManager::GameServices DeviceGameServices()
{
	return {.playerId = [] { return "Device"; },
		.signIn = [](auto answer) { answer(true); },
		.report =
			[](Achievement achievement, auto answer) {
				AchievementBanner::Show(achievement);
				answer(true);
			},
		.showAchievements =
			[] {
				if(Popup *popup = PopupManager::CreateAchievements())
					popup->Show(true, true);
			}};
}

// The type's number sets both values of the pulse: 0 gives 1/3 and .03, 2 gives 1 and .09. Without
// a pulse the result is an empty function, which must be tested before it is called.
std::function<void(HapticFeedback::ImpactType)> PulseGenerator()
{
	const Haptics::Pulse pulse = Haptics::Open();
	if(!pulse)
		return nullptr;
	return [pulse](HapticFeedback::ImpactType type) {
		const float weight = float(type) + 1.f;
		pulse(weight / 3.f, weight * .03f);
	};
}

void MuteMusic(bool isAdOpen)
{
	if(MusicManager *music = MusicManager::Instance())
		isAdOpen ? music->Mute() : music->UnMute();
}

}

MainController *MainController::Instance()
{
	return mainController.Get();
}

void MainController::Created()
{
	// A later instance has to leave before Init, or the services would be set up a second time.
	if(mainController)
		return Destroy();
	// Set before Init, so that Instance() already answers while the services start.
	mainController = this;
	Owner().Persist();
	Init();
}

void MainController::Init()
{
	// Comes first, so that Device knows the screen before the services start.
	MeasureScreen();
	QualityManager::Init();
	AchievementManager::Init(DeviceGameServices());
	PracticeShop::Open();
	AdManager::Init(HouseAdvert::Network(Config::TEST_ADS));
	HapticFeedback::Init(PulseGenerator(), &AudioSettings::IsSoundEnabled);
	GSManager::Instance()->Init();
	NotificationManager::Instance()->ClearLocalNotifications();
	NotificationManager::Instance()->RegisterRemoteNotification();
	// Without a stored value the player counts as having no energy, so the first change to a count
	// above zero is reported as energy regained.
	userHasNoEnergy = Preferences::GetText(NO_ENERGY_KEY, "1") == "1";
}

void MainController::Enabled()
{
	Listen(EventManager::OnInGameItemChanged, &MainController::OnInGameItemChanged);
	Listen(EventManager::OnLanguageChanged, &PracticeShop::Open);
	Listen(EventManager::OnUserDataSaveFailed, &MainController::OnUserDataSaveFailed);
	Listen(GSEventManager::OnBasicFBInfoUpdated, [](const BasicFBData &player) {
		UserData &user = DataManager::Instance()->userData();
		// An empty gender tells nothing and an equal one changes nothing, so neither reaches the
		// player's data or the analytics.
		if(player.gender.empty() || player.gender == user.playerGender())
			return;
		user.SetPlayerGender(player.gender, false);
		AnalyticsManager::SetPlayerGender(player.gender);
	});
	Listen(GSEventManager::OnScreenLock, &MainController::OnScreenLock);
	Listen(GSEventManager::OnScreenUnlock, &MainController::OnScreenUnlock);
	Listen(AdManager::OnInterstitialOpened, [] { MuteMusic(true); });
	Listen(AdManager::OnInterstitialClosed, [] { MuteMusic(false); });
	Listen(AdManager::OnRewardedVideoStart, [] { MuteMusic(true); });
	Listen(AdManager::OnRewardedVideoDidFinish, [](auto) { MuteMusic(false); });
}

void MainController::FirstFrame()
{
	DataManager::Instance()->InitFirstFrameSettings();
}

void MainController::Update()
{
	if(screenSize != Graphics::ScreenSize()) {
		// Measure before telling: listeners such as a layout read the new size from Device.
		MeasureScreen();
		EventManager::ScreenChanged();
	}
	MainTimer::Instance()->Tick(Clock::RealTime());
	DownloadManager::Instance()->Update();
	AdManager::Update();
	QualityManager::Update(Clock::RealDelta());
	QualityPanel::SetVisible(DataManager::Instance()->isDebugModeEnable());
	UpdateBackKey();
	if(showUserDataFailedPopup && CanShowPopups())
		ShowUserDataSaveFailPopup();
}

void MainController::LateUpdate()
{
	GSManager::Instance()->Update();
}

void MainController::ApplicationPaused(bool paused)
{
	SessionManager::Instance()->OnApplicationPause(paused);
	// Runs on pause and on return alike. Local notifications are for the time away: they are added
	// on leaving and cleared on return, as Init does at a start.
	AchievementManager::SaveIfChanged();
	if(paused)
		NotificationManager::Instance()->AddLocalNotifications();
	else
		NotificationManager::Instance()->ClearLocalNotifications();
	// The system may end a paused game without a further call, so this can be the last chance to
	// write what failed before.
	if(paused)
		DataManager::Instance()->userData().SaveAgainIfFailed();
}

void MainController::ApplicationQuit()
{
	SessionManager::Instance()->OnApplicationQuit();
	AchievementManager::SaveIfChanged();
	NotificationManager::Instance()->AddLocalNotifications();
	DataManager::Instance()->userData().SaveAgainIfFailed();
}

void MainController::MeasureScreen()
{
	screenSize = Graphics::ScreenSize();
	const vec2 size = screenSize;
	// The safe area is the whole screen: 1080 by 1920 pixels give 0, 0, 1080, 1920.
	Device::InitDeviceData({.size = size, .safeArea = {0.f, 0.f, size.x, size.y}});
}

void MainController::UpdateBackKey()
{
	// Letting go of the key clears the flag; holding it keeps what was there. A key held from
	// second 10 goes back at once, then again in the first frame after 10.75.
	hasGoneBack &= Input::IsBackHeld();
	if(!Input::IsBackHeld() || Clock::RealTime() - lastBackButtonTime <= BACK_KEY_PAUSE)
		return;
	// It would pause a level and let it go on by turns.
	if(hasGoneBack && World::SceneName().starts_with("Game"))
		return;
	lastBackButtonTime = Clock::RealTime();
	if(HouseAdvert *advert = HouseAdvert::Current())
		advert->Skip();
	else
		EventManager::PhysicalBackButtonPressed();
	// Set after the event, so listeners see false on the first call of a press and true on its
	// repeats. The home screen quits only on the former.
	hasGoneBack = true;
}

void MainController::OnInGameItemChanged(InGameItem *item)
{
	if(item->key() != InGameItemKeys::GetEnergyKey())
		return;
	// Each change that leaves zero is reported, but energy regained is reported once, since the
	// flag is then cleared.
	if(item->count() == 0) {
		GSManager::UserHasNoEnergy();
		SetUserHasNoEnergy(true);
	} else if(userHasNoEnergy) {
		GSManager::UserNowHasEnergy();
		SetUserHasNoEnergy(false);
	}
}

void MainController::SetUserHasNoEnergy(bool status)
{
	if(status == userHasNoEnergy)
		return;
	userHasNoEnergy = status;
	// Init compares the stored text with "1", so the two have to agree.
	Preferences::Set(NO_ENERGY_KEY, Utils::ConvertToShortString(status));
}

// Only asks for the popup; Update shows it. A failure while the popup is still up asks for no
// second one.
void MainController::OnUserDataSaveFailed()
{
	// One that is leaving tells that another file was written.
	showUserDataFailedPopup = !userDataFailedPopup || userDataFailedPopup->status() >= PopupStatus::WillInvisible;
}

void MainController::OnScreenLock()
{
	// Repeated locks share one overlay, and a single unlock hides it, so locks are not counted
	// here.
	if(!waitIndicator) {
		Object *overlay = Template::Instantiate("Wait Indicator");
		overlay->SetPosition({0.f, 0.f, -9.5f});
		waitIndicator = overlay->Get<WaitIndicator>();
	}
	waitIndicator->Show();
}

void MainController::OnScreenUnlock()
{
	if(!waitIndicator)
		return;
	waitIndicator->Hide();
	// It fades out and ends by itself; the next wait has one of its own.
	waitIndicator = nullptr;
}

void MainController::ShowUserDataSaveFailPopup()
{
	// Cleared first, or Update would open another popup in the next frame.
	showUserDataFailedPopup = false;
	userDataFailedPopup = PopupManager::CreateUserDataSaveFailed();
	userDataFailedPopup->Show(true, true);
	AnalyticsManager::LogError("UserData:NotEnoughSpace");
}
