/*
 * Lays out the home screen and reacts to its buttons, the device's tilt and the back key.
 * FirstFrame records the template's own measures, and InitScene places everything from them, again
 * whenever the screen size changes. Popup events switch input off and on, which stops both the
 * buttons and the tilting of the parallax layers.
 */
#include "app/start/MainMenu.h"

#include <algorithm>

#include "app/QualityManager.h"
#include "app/SceneController.h"
#include "core/Config.h"
#include "core/Device.h"
#include "core/EventManager.h"
#include "data/DataManager.h"
#include "engine/platform/Application.h"
#include "engine/platform/Input.h"

namespace {

// The valley is alive already when the player comes.
constexpr float SECONDS_BEFORE = 10.f;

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

}

void MainMenu::Describe(Description<MainMenu> &d)
{
	d.Field("btnPlay", &MainMenu::btnPlay);
	d.Field("btnSettings", &MainMenu::btnSettings);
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
	// The logo's height and the button's scale are read once, before InitScene changes them.
	// Otherwise each new layout would start from the result of the last and the margins would add
	// up.
	logoY = logo->Position().y;
	playScale = btnPlay->Owner().Scale().x;
	InitScene();
	SetQuality(QualityManager::qualitySettings());
	// The emitters are run ahead only after SetQuality, so that the fog fills up at the rate
	// chosen for this device.
	for(ParticleEmitter *emitter : Owner().GetAllBelow<ParticleEmitter>())
		emitter->Simulate(SECONDS_BEFORE);
}

void MainMenu::Enabled()
{
	Listen(EventManager::OnPopupLayerVisible, &MainMenu::OnPopupLayerVisible);
	Listen(EventManager::OnPopupLayerInvisible, &MainMenu::OnPopupLayerInvisible);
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
	// Update compares against this size, so storing it here keeps the layout from being redone
	// each frame.
	screenSize = {width, height};

	logo->SetScale(pictureScale);
	SetY(*logo, logoY - margin.top);
	rocks->SetScale(pictureScale);
	// The rocks hang on the lower edge: the offset grows with the picture scale, while half the
	// height leads down from the middle.
	SetY(*rocks, pictureScale * 2.18f - height * .5f);
	// The plants stand .4 beyond the screen's edge, but never closer to the middle than 3.8. A
	// width of 8 gives 4.4, and a width of 5 gives 3.8 instead of 2.9.
	const float plants = std::max(width * .5f + .4f, 3.8f);
	SetX(*frontfPlantLeft, -plants);
	SetX(*frontfPlantRight, plants);

	btnPlay->SetScale(pictureScale * playScale);
	btnPlay->SetAttractionAnimation(true, true);
	SetY(btnPlay->Owner(), margin.bottom - 3.6f);
	btnSettings->SetScale(scale);
	SetX(btnSettings->Owner(), width * .5f - Config::uiContentMargin - btnSettings->size().x * .5f);
	SetY(btnSettings->Owner(), margin.bottom - 5.1f);
}

void MainMenu::SetQuality(QualityLevelSettings settings)
{
	// The quality serves as an index, so its values must stay within 0 to 2 and in rising order.
	const float rates[] = {0.f, 5.f, 10.f};
	particleFog->rate = rates[int(settings.particleQuality)];
}

void MainMenu::SetInputEnabled(bool enabled)
{
	inputEnabled = enabled;
	btnPlay->SetActive(enabled);
	btnSettings->SetActive(enabled);
}

void MainMenu::Pan()
{
	const float tilt = std::clamp(Input::Tilt().x, -accelerationLimit, accelerationLimit);
	const float before = ax;
	// Each frame goes only a share of the way to the clamped tilt, which smooths out a shaking
	// hand. Once ax no longer changes, the layers are left alone.
	ax += (tilt - ax) * accelerometerFilteringFactor;
	if(ax == before)
		return;
	for(const Ref<ParallaxLayer> &layer : parallaxes)
		layer->Pan(ax / accelerationLimit, 0.f);
}

void MainMenu::On_ButtonUp(Button *button)
{
	if(button->buttonName() == "Play")
		PlayGame();
}

void MainMenu::PlayGame()
{
	DataManager &data = *DataManager::Instance();
	// The game data is brought up to date first, because the level set, mode and level below are
	// read from it.
	data.CheckAndUpdateGameData();
	const std::string &levelSet = data.currentLevelSetName();
	const LevelMode mode = data.currentLevelMode();
	SceneController::LoadGame(levelSet, mode, data.GetCurrentLevel(levelSet, mode));
}

void MainMenu::OnPopupLayerVisible()
{
	isPopupLayerVisible = true;
	SetInputEnabled(false);
}

void MainMenu::OnPopupLayerInvisible()
{
	isPopupLayerVisible = false;
	SetInputEnabled(true);
}

void MainMenu::OnPhysicalBackButtonPressed()
{
	// While a popup is open the back key must not end the game.
	if(!isPopupLayerVisible)
		Application::Quit();
}
