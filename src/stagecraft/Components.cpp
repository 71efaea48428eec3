/*
 * Ties component classes to the text names by which templates ask for them. One function makes a
 * RegisterComponent call for each class, and most of these classes come from the headers included
 * above. Two more are defined here, in the unnamed namespace, because no other code has to name
 * them. The classes' own Describe functions, not this list, say which fields and methods a
 * template can reach.
 */
#include "stagecraft/Components.h"

#include "stagecraft/AnimationHelper.h"
#include "stagecraft/AssetManager.h"
#include "stagecraft/Background.h"
#include "stagecraft/CameraFade.h"
#include "stagecraft/CameraRotater.h"
#include "stagecraft/GameSoundPlayer.h"
#include "stagecraft/GlowAnimation.h"
#include "stagecraft/LightController.h"
#include "stagecraft/LightIntensityBlink.h"
#include "stagecraft/MaterialColorChanger.h"
#include "stagecraft/MusicManager.h"
#include "stagecraft/ParallaxLayer.h"
#include "stagecraft/ParticleOrderHelper.h"
#include "stagecraft/ParticleUnscaledUpdater.h"
#include "stagecraft/PerspectiveCameraFOV.h"
#include "stagecraft/Plant.h"
#include "stagecraft/Remover.h"
#include "stagecraft/RendererHelper.h"
#include "stagecraft/Shake.h"
#include "stagecraft/ShapeRemover.h"
#include "stagecraft/SimpleSoundHelper.h"
#include "stagecraft/SoundManager.h"

namespace {

// Notes of those who make scenes. They do nothing in the game.
struct SortingLayerExposed : Component {
	// Nothing is described, so a template can attach this component but finds no field to set.
	static void Describe(Description<SortingLayerExposed> &) {}
};
struct LabelLocalize : Component {
	static void Describe(Description<LabelLocalize> &) {}
};

}

// The strings are what templates hold, and the compiler doesn't compare them with the class names.
// Renaming a class therefore leaves templates working, while changing a string cuts off those that
// use the old one. A new component needs both its header above and a line here.
void RegisterStagecraftComponents()
{
	RegisterComponent<AnimationHelper>("AnimationHelper");
	RegisterComponent<AssetManager>("AssetManager");
	RegisterComponent<Background>("Background");
	RegisterComponent<CameraFade>("CameraFade");
	RegisterComponent<CameraRotater>("CameraRotater");
	RegisterComponent<GameSoundPlayer>("GameSoundPlayer");
	RegisterComponent<GlowAnimation>("GlowAnimation");
	RegisterComponent<LabelLocalize>("LabelLocalize");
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
	RegisterComponent<SortingLayerExposed>("SortingLayerExposed");
	RegisterComponent<SoundManager>("SoundManager");
}
