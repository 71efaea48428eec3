#pragma once

#include "engine/render/ParticleEmitter.h"

// A dragon that watches the trail from a cliff: it blinks, and now and then breathes fire.
class MapDragonAnimation : public Component {
public:
	static void Describe(Description<MapDragonAnimation> &d);

protected:
	void FirstFrame() override;

private:
	Routine Blink();
	Routine BreatheFire();

	Ref<Object> eyeOff;
	Ref<ParticleEmitter> flame;
};
