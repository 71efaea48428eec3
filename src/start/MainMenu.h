#pragma once

#include <vector>

#include "core/GameTypes.h"
#include "engine/render/ParticleEmitter.h"
#include "stagecraft/ParallaxLayer.h"
#include "ui/FacebookButton.h"

// The home screen: the valley of the wardens with the way into the game. Its layers shift as the player tilts the
// device or moves the pointer.
class MainMenu : public Component {
public:
	static void Describe(Description<MainMenu> &d);

protected:
	void Enabled() override;
	void FirstFrame() override;
	void Update() override;

private:
	// Put everything where it belongs on a screen of this shape.
	void InitScene();
	void UpdateButtons();
	void SetQuality(QualityLevelSettings settings);
	// Buttons rest while a popup is open or the player has to wait.
	void UpdateInput();
	void Pan();

	void On_ButtonUp(Button *button);
	void PlayGame();
	void ShowFacebookButton(bool visible);

	void OnPhysicalBackButtonPressed();

	Ref<StandardButton> btnPlay;
	Ref<FacebookButton> btnFacebook;
	Ref<Button> btnSettings, btnNinjaPlus, btnGooglePlay;
	Ref<Object> frontfPlantLeft, frontfPlantRight, logo, rocks;
	Ref<ParticleEmitter> particleFog;
	std::vector<Ref<ParallaxLayer>> parallaxes;

	float logoY = 0.f, playScale = 1.f; // on the reference screen
	vec2 screenSize{0.f};               // for which all is in its place, in units
	float accelerationLimit = .5f;
	float accelerometerFilteringFactor = .3f; // weight of the newest value
	float ax = 0.f;
	bool inputEnabled = true;
	bool facebookButtonVisible = false;
	Sequence facebookBtnSeq;
};
