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
	logo->color.a = 0.f;
}

void SplashLoader::FirstFrame()
{
	Sequence(this).To(Field(*logo, &SpriteRenderer::color), Color(1.f), .35f).GameTime().Then([this] {
		OnLogoAnimDidFinish();
	});
}

void SplashLoader::OnLogoAnimDidFinish()
{
	DataManager::Instance()->CheckAndUpdateGameData();
	SceneController::LoadScene("Menu");
}
