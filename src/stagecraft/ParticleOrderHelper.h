#pragma once

#include "engine/scene/Describe.h"

// Puts an object's picture in its place among those of its sorting layer.
class ParticleOrderHelper : public Component {
public:
	static void Describe(Description<ParticleOrderHelper> &d);

protected:
	void Created() override;

private:
	int orderInLayer = 0;
};
