/*
 * Shows the logo and then the menu as one chain: the first frame starts a routine that waits for
 * the logo's texture, and the end of the fade checks the game data and changes the scene.
 */
#include "start/SplashLoader.h"

#include "core/Device.h"
#include "data/DataManager.h"
#include "engine/scene/Object.h"
#include "engine/scene/Sequence.h"
#include "stagecraft/SceneController.h"

void SplashLoader::Describe(Description<SplashLoader> &d)
{
	d.Field("logo", &SplashLoader::logo);
}

void SplashLoader::Created()
{
	Owner().SetScale(Device::contentScaleMax());
	// Transparent before the first frame, so the logo cannot flash up ahead of its fade.
	logo->color.a = 0.f;
}

void SplashLoader::FirstFrame()
{
	Run(ShowLogo());
}

Routine SplashLoader::ShowLogo()
{
	// The logo comes first; the pictures of the next scene are read while it appears.
	while(!logo->GetSprite()->texture->Prepare())
		co_await Wait::NextFrame();
	World::LoadSceneInBackground("Menu")->holdBack = true;
	Sequence(this).To(Field(*logo, &SpriteRenderer::color), Color(1.f), .35f).GameTime().Then([this] {
		OnLogoAnimDidFinish();
	});
}

void SplashLoader::OnLogoAnimDidFinish()
{
	DataManager::Instance()->CheckAndUpdateGameData();
	SceneController::LoadSceneAsync("Menu");
}
