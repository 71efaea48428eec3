#pragma once

#include "engine/scene/Component.h"

// A part that came off a bar of the HUD. It fades with all that hangs on it, and is gone with the stage.
class RemovedSliceBar : public Component {
public:
	// From that opacity, after a delay, over so many seconds.
	void FadeOut(float alpha, float delay, float seconds);

protected:
	void Enabled() override;
};
