#pragma once

#include "core/MainTimer.h"
#include "engine/base/Vectors.h"
#include "engine/scene/Component.h"

// The root of the running game: it starts the game's services in their order and stays for the whole run. Each scene
// may bring one, so that the game can start from any of them; all but the first go at once.
class MainController : public Component {
public:
	// The one that runs, or none.
	static MainController *Instance();

protected:
	void Created() override;
	void Update() override;

private:
	void Init();
	void MeasureScreen();
	void UpdateBackKey();

	MainTimer mainTimer;
	ivec2 screenSize{0};            // as last measured, in pixels
	double lastBackButtonTime = 0.; // real seconds
};
