#pragma once

#include "engine/base/Vectors.h"
#include "engine/scene/Component.h"

class InGameItem;
class Popup;
class WaitIndicator;

// The root of the running game: it stays for the whole run, keeps the game's services going and answers the back key.
// Each scene brings one, so that the game can start from any of them; all but the first go at once.
class MainController : public Component {
public:
	// The one that runs, or none.
	static MainController *Instance();

	// Whether the back key is still held down after it went back once.
	bool HasGoneBack() const { return hasGoneBack; }

protected:
	void Created() override;
	void Enabled() override;
	void FirstFrame() override;
	void Update() override;
	void LateUpdate() override;
	void ApplicationPaused(bool paused) override;
	void ApplicationQuit() override;

private:
	void Init();
	void MeasureScreen();
	void UpdateBackKey();
	void SetUserHasNoEnergy(bool status);
	void OnInGameItemChanged(InGameItem *item);
	void OnUserDataSaveFailed();
	void OnScreenLock();
	void OnScreenUnlock();
	void ShowUserDataSaveFailPopup();

	Ref<WaitIndicator> waitIndicator;
	// The saved game could not be written, and the player has not heard of it yet.
	bool showUserDataFailedPopup = false;
	Ref<Popup> userDataFailedPopup;

	bool userHasNoEnergy = true;    // when last seen
	ivec2 screenSize{0};            // as last measured, in pixels
	double lastBackButtonTime = 0.; // real seconds
	bool hasGoneBack = false;       // with this press of the back key
};
