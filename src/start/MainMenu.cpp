/*
 * Lays out the home screen, shifts its layers with the tilt and turns button presses into actions.
 * FirstFrame notes the template's own measures before InitScene changes them, and Update runs
 * InitScene again when the screen's size differs. UpdateInput keeps the buttons and inputEnabled
 * in step with popups and screen locks; Pan rests while that flag is false. The Facebook button
 * follows the login events and comes and goes with a short animation.
 */
#include "start/MainMenu.h"

#include <algorithm>

#include "core/Config.h"
#include "core/Device.h"
#include "core/EventManager.h"
#include "data/DataManager.h"
#include "engine/platform/Application.h"
#include "engine/platform/Input.h"
#include "online/AchievementManager.h"
#include "online/GSManager.h"
#include "services/AnalyticsManager.h"
#include "services/GSEventManager.h"
#include "stagecraft/QualityManager.h"
#include "stagecraft/SceneController.h"
#include "start/MainController.h"
#include "start/MenuController.h"
#include "ui/Popup.h"
#include "ui/PopupController.h"
#include "ui/popups/PopupManager.h"

namespace {

// The valley is alive already when the player comes.
constexpr float SECONDS_BEFORE = 10.f;

// Keeps y and z, so that the object stays at its height and depth.
void SetX(Object &object, float x)
{
	const vec3 at = object.Position();
	object.SetPosition({x, at.y, at.z});
}

void SetY(Object &object, float y)
{
	const vec3 at = object.Position();
	object.SetPosition({at.x, y, at.z});
}

// Without a popup controller nothing counts as covering the screen.
bool IsUnderPopup()
{
	const PopupController *popups = PopupController::Instance();
	return popups && popups->visiblePopupCount() > 0;
}

}

void MainMenu::Describe(Description<MainMenu> &d)
{
	d.Field("btnPlay", &MainMenu::btnPlay);
	d.Field("btnFacebook", &MainMenu::btnFacebook);
	d.Field("btnSettings", &MainMenu::btnSettings);
	d.Field("btnNinjaPlus", &MainMenu::btnNinjaPlus);
	d.Field("btnGooglePlay", &MainMenu::btnGooglePlay);
	d.Field("frontfPlantLeft", &MainMenu::frontfPlantLeft);
	d.Field("frontfPlantRight", &MainMenu::frontfPlantRight);
	d.Field("logo", &MainMenu::logo);
	d.Field("rocks", &MainMenu::rocks);
	d.Field("particleFog", &MainMenu::particleFog);
	d.Method("On_ButtonUp", &MainMenu::On_ButtonUp);
}

void MainMenu::FirstFrame()
{
	for(ParallaxLayer *layer : Owner().GetAllBelow<ParallaxLayer>())
		parallaxes.push_back(layer);
	// Both are read before InitScene, which computes from them. Read afterwards they would grow
	// with each layout: a scale of .8 on a picture scale of 1.5 gives 1.2, and then 1.8.
	logoY = logo->Position().y;
	playScale = btnPlay->Owner().Scale().x;
	InitScene();
	SetQuality(QualityManager::qualitySettings());
	// Comes after SetQuality, so that the fog runs through these seconds at the rate that it will
	// keep.
	for(ParticleEmitter *emitter : Owner().GetAllBelow<ParticleEmitter>())
		emitter->Simulate(SECONDS_BEFORE);
}

void MainMenu::Enabled()
{
	Listen(EventManager::OnPopupLayerVisible, &MainMenu::UpdateInput);
	Listen(EventManager::OnPopupLayerInvisible, &MainMenu::UpdateInput);
	Listen(GSEventManager::OnScreenLock, &MainMenu::UpdateInput);
	Listen(GSEventManager::OnScreenUnlock, &MainMenu::UpdateInput);
	// A popup may have opened while the map was leaving.
	UpdateInput();
	// The event's own value is not enough: the button needs a login that is possible and not yet
	// done, so both are asked for afresh.
	const auto updateFacebook = [this](bool) {
		const GSManager &backEnd = *GSManager::Instance();
		ShowFacebookButton(backEnd.IsFacebookLoginPossible() && !backEnd.IsFacebookLoggedIn());
	};
	Listen(GSEventManager::OnFacebookAuthChange, updateFacebook);
	Listen(GSEventManager::OnFacebookLoginPossibleChanged, updateFacebook);
	Listen(AchievementManager::OnGameServiceLoggedIn, &MainMenu::UpdateButtons);
	Listen(EventManager::OnQualitySettingsChanged, &MainMenu::SetQuality);
	Listen(EventManager::OnPhysicalBackButtonPressed, &MainMenu::OnPhysicalBackButtonPressed);
}

void MainMenu::Update()
{
	if(screenSize != vec2(Device::orthoScreenWidth(), Device::orthoScreenHeight()))
		InitScene();
	if(inputEnabled)
		Pan();
}

void MainMenu::InitScene()
{
	const float width = Device::orthoScreenWidth(), height = Device::orthoScreenHeight();
	const float scale = Device::contentScale(), pictureScale = Device::contentScaleMax();
	const Device::ScreenMargin margin = Device::screenMargin();
	screenSize = {width, height};

	logo->SetScale(pictureScale);
	SetY(*logo, logoY - margin.top);
	rocks->SetScale(pictureScale);
	// Height 0 is the middle of the screen, so the lower edge is at minus half the height. With a
	// height of 10 the rocks stand at -2.82 for a picture scale of 1, and at -1.73 for 1.5.
	SetY(*rocks, pictureScale * 2.18f - height * .5f);
	// The plants stand .4 beyond the edges, but never closer to the middle than 3.8: a width of 6
	// gives 3.8, a width of 10 gives 5.4.
	const float plants = std::max(width * .5f + .4f, 3.8f);
	SetX(*frontfPlantLeft, -plants);
	SetX(*frontfPlantRight, plants);

	btnPlay->SetScale(pictureScale * playScale);
	btnPlay->SetAttractionAnimation(true, true);
	btnFacebook->SetScale(scale);
	const float lowest = margin.bottom - 4.495f;
	SetY(btnFacebook->Owner(), lowest);
	// Half of both heights and a gap of .4 separate the centres: with heights of 2 and 1, Play
	// stands 1.9 above Facebook.
	SetY(btnPlay->Owner(), lowest + (btnPlay->size().y + btnFacebook->size().y) * .5f + .4f);
	for(Button *button : {btnSettings.Get(), btnNinjaPlus.Get(), btnGooglePlay.Get()}) {
		button->SetScale(scale);
		const float x = width * .5f - Config::uiContentMargin - button->size().x * .5f;
		// Settings goes to the right, the other two to the same place on the left. They don't
		// collide, because UpdateButtons switches btnGooglePlay off.
		SetX(button->Owner(), button == btnSettings.Get() ? x : -x);
		SetY(button->Owner(), margin.bottom - 5.1f);
	}
	UpdateButtons();
}

void MainMenu::UpdateButtons()
{
	// The device's game services know their player by themselves.
	btnGooglePlay->Owner().SetActive(false);
}

void MainMenu::SetQuality(QualityLevelSettings settings)
{
	// The quality's number is the index, and the lowest one gives no fog. A further level needs a
	// rate here, or the read goes past the end.
	const float rates[] = {0.f, 5.f, 10.f};
	particleFog->rate = rates[int(settings.particleQuality)];
}

void MainMenu::UpdateInput()
{
	// Popups and locks can overlap, so both are asked for at each event; the end of one must not
	// wake the buttons under the other.
	inputEnabled = !IsUnderPopup() && !GSManager::Instance()->IsScreenLocked();
	btnPlay->SetActive(inputEnabled);
	btnSettings->SetActive(inputEnabled);
	btnNinjaPlus->SetActive(inputEnabled);
	btnFacebook->SetActive(inputEnabled);
}

void MainMenu::Pan()
{
	// The limit keeps a strong tilt from pushing the layers too far. Held at .5, ax goes from 0 to
	// .15, then .255, and so nears the tilt smoothly.
	const float tilt = std::clamp(Input::Tilt().x, -accelerationLimit, accelerationLimit);
	const float before = ax;
	ax += (tilt - ax) * accelerometerFilteringFactor;
	if(ax == before)
		return;
	// ax stays within the limit, so the layers get a value from -1 to 1.
	for(const Ref<ParallaxLayer> &layer : parallaxes)
		layer->Pan(ax / accelerationLimit, 0.f);
}

void MainMenu::On_ButtonUp(Button *button)
{
	const std::string &name = button->buttonName();
	if(name == "Play") {
		AnalyticsManager::LogEvent("UI:Home:Play");
		PlayGame();
	} else if(name == "Ninja Plus") {
		SceneController::LoadMapNP(-1, false, ShowReason::PlayerStartsGame);
	} else if(name == "Settings") {
		PopupManager::CreateSettings("Home")->Show(true, true);
	} else if(name == "Facebook") {
		AnalyticsManager::LogEvent("Social:Facebook:Connect:Home");
		GSManager::Instance()->UserPressedFacebookLogInButton();
	} else if(name == "GooglePlay") {
		AnalyticsManager::LogEvent("Social:GooglePlay:Connect:Home");
		AchievementManager::GooglePlayLogin();
	} else {
		button->ReportUnknown();
	}
}

void MainMenu::PlayGame()
{
	// Comes before ShowMap, so that the map opens on data that has been checked.
	DataManager::Instance()->CheckAndUpdateGameData();
	Owner().GetAbove<MenuController>()->ShowMap(0, false, ShowReason::PlayerStartsGame);
}

void MainMenu::ShowFacebookButton(bool visible)
{
	// Several events can report the same state; a repeat must not restart the animation.
	if(visible == facebookButtonVisible)
		return;
	facebookButtonVisible = visible;
	// A hiding that still runs would switch the button off at its end, even after it was asked to
	// show.
	facebookBtnSeq.Stop();
	Object &button = btnFacebook->Owner();
	const float scale = Device::contentScale();
	if(visible) {
		button.SetActive(true);
		button.SetScale(0.f);
	}
	// At a content scale of 1, showing goes from 0 over 1.2 to 1, and hiding from 1 over 1.2 to 0.
	// Only then is a hidden button switched off, so that its way out is seen.
	facebookBtnSeq = Sequence(this)
						 .To(ScaleOf(button), vec3(scale * 1.2f), .25f)
						 .Ease(Ease::InOutSine)
						 .To(ScaleOf(button), vec3(visible ? scale : 0.f), .25f)
						 .Ease(Ease::InOutSine)
						 .Then([button = Ref(button), visible] { button->SetActive(visible); });
}

void MainMenu::OnPhysicalBackButtonPressed()
{
	// A key held down leads home, but no further.
	if(!IsUnderPopup() && !Owner().GetAbove<MenuController>()->IsChanging() &&
		!MainController::Instance()->HasGoneBack())
		Application::Quit();
}
