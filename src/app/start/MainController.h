#pragma once

#include "engine/base/Vectors.h"
#include "engine/scene/Component.h"

class InGameItem;

// The root of the running game: it stays for the whole run, keeps the game's services going and answers the back key.
// Each scene brings one, so that the game can start from any of them; all but the first go at once.
class MainController : public Component {
public:
	// The one that runs, or none.
	static MainController *Instance();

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

	bool userHasNoEnergy = true;    // when last seen
	ivec2 screenSize{0};            // as last measured, in pixels
	double lastBackButtonTime = 0.; // real seconds
};
