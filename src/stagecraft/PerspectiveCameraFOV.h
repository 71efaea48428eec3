#pragma once

#include "engine/scene/Component.h"

// Widens the board's view on tall screens, so that the whole board stays in it.
class PerspectiveCameraFOV : public Component {
protected:
	void Enabled() override;

private:
	void Fit();
};
