#pragma once

#include "engine/scene/Component.h"

// Leads its object's line around the screen along the edges.
class ScreenEdge : public Component {
protected:
	void Enabled() override;

private:
	void Fit();
};
