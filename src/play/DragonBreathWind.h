#pragma once

#include "core/GameTypes.h"
#include "engine/render/ParticleEmitter.h"

// A gust that crosses the screen from one side, with leaves and mist in it.
class DragonBreathWind : public Component {
public:
	static void Describe(Description<DragonBreathWind> &d);

	// Blow for so many seconds; what is in the air then flies on.
	void Init(Direction direction, float duration);

protected:
	void Enabled() override;

private:
	std::vector<Ref<ParticleEmitter>> emitters;
};
