/*
 * Ties component classes to the names by which templates can ask for them. It keeps no state of
 * its own, and only hands each pair of type and name to RegisterComponent.
 */
#include "app/Components.h"

#include "app/AssetManager.h"
#include "app/Background.h"
#include "app/CameraFade.h"
#include "app/CameraRotater.h"
#include "app/GameSoundPlayer.h"
#include "app/LightController.h"
#include "app/LightIntensityBlink.h"
#include "app/MaterialColorChanger.h"
#include "app/MusicManager.h"
#include "app/ParallaxLayer.h"
#include "app/ParticleOrderHelper.h"
#include "app/ParticleUnscaledUpdater.h"
#include "app/PerspectiveCameraFOV.h"
#include "app/Plant.h"
#include "app/Remover.h"
#include "app/RendererHelper.h"
#include "app/Shake.h"
#include "app/ShapeRemover.h"
#include "app/SimpleSoundHelper.h"
#include "app/SoundManager.h"

// Call this before instantiating a template that uses one of these names. A new component needs
// its header above and a line here.
void RegisterAppComponents()
{
	// The text is given apart from the type, so a class can be renamed without touching the
	// templates as long as its text stays. Changing the text means changing each template that
	// uses it.
	RegisterComponent<AssetManager>("AssetManager");
	RegisterComponent<Background>("Background");
	RegisterComponent<CameraFade>("CameraFade");
	RegisterComponent<CameraRotater>("CameraRotater");
	RegisterComponent<GameSoundPlayer>("GameSoundPlayer");
	RegisterComponent<LightController>("LightController");
	RegisterComponent<LightIntensityBlink>("LightIntensityBlink");
	RegisterComponent<MaterialColorChanger>("MaterialColorChanger");
	RegisterComponent<MusicManager>("MusicManager");
	RegisterComponent<ParallaxLayer>("ParallaxLayer");
	RegisterComponent<ParticleOrderHelper>("ParticleOrderHelper");
	RegisterComponent<ParticleUnscaledUpdater>("ParticleUnscaledUpdater");
	RegisterComponent<PerspectiveCameraFOV>("PerspectiveCameraFOV");
	RegisterComponent<Plant>("Plant");
	RegisterComponent<Remover>("Remover");
	RegisterComponent<RendererHelper>("RendererHelper");
	RegisterComponent<Shake>("Shake");
	RegisterComponent<ShapeRemover>("ShapeRemover");
	RegisterComponent<SimpleSoundHelper>("SimpleSoundHelper");
	RegisterComponent<SoundManager>("SoundManager");
}
