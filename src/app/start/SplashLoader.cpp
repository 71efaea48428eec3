/*
 * Fades in the logo while the menu scene loads in the background, held back. When the fade ends,
 * the game data is updated before the menu opens.
 */
#include "app/start/SplashLoader.h"

#include "app/SceneController.h"
#include "core/Device.h"
#include "data/DataManager.h"
#include "engine/scene/Object.h"
#include "engine/scene/Sequence.h"

void SplashLoader::Describe(Description<SplashLoader> &d)
{
	d.Field("logo", &SplashLoader::logo);
}

void SplashLoader::Created()
{
	Owner().SetScale(Device::contentScaleMax());
	// Transparent from the start, so that the logo does not flash up before its fade.
	logo->color.a = 0.f;
}

void SplashLoader::FirstFrame()
{
	// Its pictures are read while the logo appears.
	World::LoadSceneInBackground("Menu")->holdBack = true;
	Sequence(this).To(Field(*logo, &SpriteRenderer::color), Color(1.f), .35f).GameTime().Then([this] {
		OnLogoAnimDidFinish();
	});
}

void SplashLoader::OnLogoAnimDidFinish()
{
	DataManager::Instance()->CheckAndUpdateGameData();
	SceneController::LoadScene("Menu");
}
